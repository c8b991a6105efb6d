import { useNavigation } from 'expo-router';

/**
 * Changes what the address says of the screen that asks. The router's own way changes the screen on top, which is still
 * another one while a link opens this one.
 */
export const useSetParams = <Params extends object>() =>
  useNavigation<{ setParams: (params: Params) => void }>().setParams;
