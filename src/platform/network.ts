import { addEventListener, NetInfoStateType } from '@react-native-community/netinfo';

/** Tells at once and on every change whether requests can get out. Not knowing yet counts as online. */
export const watchOnline = (listener: (online: boolean) => void) =>
  addEventListener(({ type, isConnected, isInternetReachable }) =>
    // Until Android has answered, the package says "unknown" and not connected.
    listener(type === NetInfoStateType.unknown || (isConnected && isInternetReachable !== false)),
  );
