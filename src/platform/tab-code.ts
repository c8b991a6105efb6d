import { ctx } from 'expo-router/_ctx';

const ONCE_QUIET_MS = 1000;

type View = { load: () => Promise<unknown> };

const ignore = () => {};

/** Reads a view's code before it shows: a browser has to fetch it first, and a phone is busy with it for a moment. */
export const readAhead = ({ load }: View): void => void load().catch(ignore);

/** Reads the code of a person's tabs before they are pressed. `without` is the tab that this person does not have. */
export function loadTabCode(views: readonly View[], without: string): void {
  setTimeout(() => {
    views.forEach(readAhead);
    for (const route of ctx.keys())
      if (route.startsWith('./(tabs)/') && !route.startsWith(`./(tabs)/${without}`))
        readAhead({ load: async () => ctx(route) });
  }, ONCE_QUIET_MS);
}
