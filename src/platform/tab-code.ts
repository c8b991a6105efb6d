import { ctx } from 'expo-router/_ctx';

const ONCE_QUIET_MS = 1000;

const ignore = () => {};
const readAhead = (load: () => Promise<unknown>) => void load().catch(ignore);

/**
 * Reads the code of a person's tabs in advance: what a browser fetches only after the press leaves the page empty for a
 * moment, and a phone is busy with reading. The first view is the one that shows. `without` is the tab that this person
 * does not have.
 */
export function loadTabCode([first, ...others]: { load: () => Promise<unknown> }[], without: string): void {
  if (first) readAhead(first.load);
  setTimeout(() => {
    others.forEach(({ load }) => readAhead(load));
    for (const route of ctx.keys())
      if (route.startsWith('./(tabs)/') && !route.startsWith(`./(tabs)/${without}`)) readAhead(async () => ctx(route));
  }, ONCE_QUIET_MS);
}
