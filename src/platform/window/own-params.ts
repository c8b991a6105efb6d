import { useNavigation } from 'expo-router';

/**
 * Changes what the address says of the screen that asks. The router's own way changes the screen on top, which is still
 * another one while a link opens this one.
 */
export const useSetParams = () =>
  useNavigation<{ setParams: (params: Record<string, string | undefined>) => void }>().setParams;
