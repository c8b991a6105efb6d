import { ctx } from 'expo-router/_ctx';

const ONCE_QUIET_MS = 1000;

const ignore = () => {};

/** What has come runs at once. Between one and the next, a touch gets its answer. */
async function loadInTurn(loads: (() => Promise<unknown>)[]) {
  for (const load of loads) await load().catch(ignore);
}

/**
 * Fetches the code of a person's tabs in advance: what arrives only after the press leaves the page empty for a moment.
 * The first view is the one that shows. `without` is the tab that this person does not have.
 */
export const loadTabCode: typeof import('./tab-code').loadTabCode = ([first, ...others], without) => {
  void first?.load().catch(ignore);
  const tabs = ctx
    .keys()
    .filter((route) => route.startsWith('./(tabs)/') && !route.startsWith(`./(tabs)/${without}`))
    .map((route) => async () => ctx(route));
  setTimeout(() => void loadInTurn([...tabs, ...others.map(({ load }) => load)]), ONCE_QUIET_MS);
};
