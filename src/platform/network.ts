import { addEventListener } from '@react-native-community/netinfo';

/** Tells at once and on every change whether requests can get out. Not knowing yet counts as online. */
export const watchOnline = (listener: (online: boolean) => void) =>
  addEventListener((state) => listener(Boolean(state.isConnected) && state.isInternetReachable !== false));
