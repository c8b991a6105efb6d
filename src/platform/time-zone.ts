const DAY_MS = 86_400_000;
/** One date isn't enough where only summer time differs. */
const DATES = 40;

/**
 * Has the phone's engine look up the time zone again. It remembers the one that it began with, and React Native doesn't
 * tell it of another (react-native pull request 55467, hermes issue 1751): after a journey `getHours` gave the old hours
 * until the next start, though `Intl` knew the new zone, and a series would be stored for the wrong hour. The engine
 * looks again when it is asked for hours of days that it hasn't worked out yet. Engines on computers look by themselves.
 */
export function renewTimeZone(): void {
  const first = Date.UTC(2032, 0, 1);
  for (let count = 0; count < DATES; count++) new Date(first + count * 20 * DAY_MS).getHours();
}
