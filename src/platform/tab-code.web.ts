import { ctx } from 'expo-router/_ctx';

const ONCE_QUIET_MS = 1000;

const ignore = () => {};
const fetchAhead = (load: () => Promise<unknown>) => void load().catch(ignore);

/**
 * Fetches the code of a person's tabs in advance: what arrives only after the press leaves the page empty for a moment.
 * The first view is the one that shows. `without` is the tab that this person does not have.
 */
export const loadTabCode: typeof import('./tab-code').loadTabCode = ([first, ...others], without) => {
  if (first) fetchAhead(first.load);
  setTimeout(() => {
    others.forEach(({ load }) => fetchAhead(load));
    for (const route of ctx.keys())
      if (route.startsWith('./(tabs)/') && !route.startsWith(`./(tabs)/${without}`)) fetchAhead(async () => ctx(route));
  }, ONCE_QUIET_MS);
};
