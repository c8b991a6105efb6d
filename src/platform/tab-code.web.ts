import { ctx } from 'expo-router/_ctx';

const ONCE_QUIET_MS = 1000;

/** Fetches the code of every tab in advance: one that arrives only after the press leaves the page empty for a moment. */
export const loadTabCode: typeof import('./tab-code').loadTabCode = () => {
  setTimeout(() => {
    for (const route of ctx.keys()) if (route.startsWith('./(tabs)/')) void ctx(route);
  }, ONCE_QUIET_MS);
};
