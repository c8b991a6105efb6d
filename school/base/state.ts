import { schools, type School } from '../people/schools.ts';

const builds: (() => void)[] = [];

/** Runs `build` now and again at every reset. For whatever `perSchool` does not fit. */
export function onReset(build: () => void) {
  builds.push(build);
  build();
}

/** Puts all data back to what a fresh start gives. */
export const rebuild = () => builds.forEach((build) => build());

/**
 * Data of which each school has its own, made anew at every reset:
 * `const groups = perSchool((school) => (school === sowa ? [...] : []))`, then `groups(c.var.me.school)`.
 */
export function perSchool<T>(seed: (school: School) => T): (school: School) => T {
  const data = new Map<School, T>();
  onReset(() => schools.forEach((school) => data.set(school, seed(school))));
  return (school) => data.get(school)!;
}

let timers: NodeJS.Timeout[] = [];
onReset(() => {
  timers.forEach(clearTimeout);
  timers = [];
});

/** Runs something after a while, unless the school starts afresh before. */
export const later = (ms: number, run: () => void) => void timers.push(setTimeout(run, ms).unref());
