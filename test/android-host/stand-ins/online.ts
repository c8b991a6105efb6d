// Whether the phone has a connection.

import { emit } from './events.ts';

let connected = true;
export const network = () => ({
  type: connected ? 'wifi' : 'none',
  isConnected: connected,
  isInternetReachable: connected,
  details: {},
});
export function connect(on: boolean) {
  connected = on;
  emit('netInfo.networkStatusDidChange', network());
}
