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

const BUSY_MS = 300;
let isKnown = false;
/** What the package says when asked. At a start that is nothing yet: Android answers once the main thread is free. */
export function lastHeard() {
  if (isKnown) return network();
  setTimeout(() => {
    isKnown = true;
    connect(connected);
  }, BUSY_MS);
  return { type: 'unknown', isConnected: false, isInternetReachable: false, details: {} };
}
