// Small values kept on the device between starts. Nothing secret belongs here: see secret.ts.

import AsyncStorage from '@react-native-async-storage/async-storage';

export const storage = {
  get: (key: string): Promise<string | null> => AsyncStorage.getItem(key),
  set: (key: string, value: string): Promise<void> => AsyncStorage.setItem(key, value),
  remove: (key: string): Promise<void> => AsyncStorage.removeItem(key),
};
