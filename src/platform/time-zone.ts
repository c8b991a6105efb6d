const DAY_MS = 86_400_000;
/** One date isn't enough where only summer time differs. */
const DATES = 40;

let known: string | undefined;

/**
 * Gives the phone's time zone, and has the engine follow it to another one.
 *
 * The engine remembers the zone that it began with, and React Native doesn't tell it of a new one
 * (facebook/react-native#55467, facebook/hermes#1751). So after a journey `getHours` gave the old hours until the next
 * start, while `Intl` knew the new zone: a series would be stored for the wrong hour. The engine looks again when it is
 * asked for the hours of days that it hasn't worked out yet. Those of browsers and Node look by themselves.
 */
export function followTimeZone(): string {
  const zone = Intl.DateTimeFormat().resolvedOptions().timeZone;
  if (known && zone !== known) {
    const first = Date.UTC(2032, 0, 1);
    for (let count = 0; count < DATES; count++) new Date(first + count * 20 * DAY_MS).getHours();
  }
  known = zone;
  return zone;
}
