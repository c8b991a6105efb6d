// One notification a day that asks for a practice session, at a time that the student picks.

import { ApiError, detailOf, statusOf } from '#/api/problems';
import { deviceZone, hhmm } from '#/ui/dates';

/** `time` is "HH:MM" on the clocks of `timeZone`. */
export type PracticeReminder = { enabled: boolean; time: string; timeZone: string };

export const DEFAULT_REMINDER_TIME = '19:00';
export const LATEST_REMINDER_TIME = '23:45';
/** The same in minutes after midnight. */
export const LATEST_REMINDER_MINUTES = 1425;
const FALLBACK_TIME_ZONE = 'Europe/Warsaw';
export const REMINDER_LOST = 'Nie udało się zapisać przypomnienia.';
const OFFLINE_TEXT = 'Brak połączenia — przypomnienie nie zostało zapisane.';

const DAY_MINUTES = 1440;

/** The minutes after midnight of a time such as 7:05 or 19:00:00; null for anything else. */
export function hmToMinutes(time: string | null | undefined): number | null {
  const [, hours, minutes] = /^(\d{1,2}):(\d{2})(?::\d{2})?$/.exec(time ?? '')?.map(Number) ?? [];
  if (hours === undefined || minutes === undefined || hours > 23 || minutes > 59) return null;
  return 60 * hours + minutes;
}

/** The clock that many minutes after midnight, also of the day before or after. */
export const minutesToHm = (minutes: number) => hhmm(((Math.round(minutes) % DAY_MINUTES) + DAY_MINUTES) % DAY_MINUTES);

export const clampReminderMinutes = (minutes: number) =>
  Math.min(LATEST_REMINDER_MINUTES, Math.max(0, Math.round(minutes)));

const UTC_NAMES = ['GMT', 'UCT', 'UTC', 'Universal', 'Zulu', 'Greenwich', 'GMT0', 'GMT+0', 'GMT-0'];
const AREA_AND_PLACE = /^[A-Za-z]+(?:\/[A-Za-z0-9_+-]+)+$/;

/** The device's zone by a name that the service knows. */
export function deviceTimeZone(read: () => string | undefined = deviceZone): string {
  try {
    const zone = read() ?? '';
    if (UTC_NAMES.includes(zone)) return 'UTC';
    return AREA_AND_PLACE.test(zone) ? zone : FALLBACK_TIME_ZONE;
  } catch {
    return FALLBACK_TIME_ZONE;
  }
}

type ReminderView = {
  reminder: PracticeReminder;
  /** The service has no reminders. A student may still try. */
  unsupported: boolean;
  failed: boolean;
};

/** What a read of the reminder shows. */
export function reminderView(
  data: PracticeReminder | undefined,
  error: unknown,
  timeZone = FALLBACK_TIME_ZONE,
): ReminderView {
  if (!data) {
    const unsupported = statusOf(error) === 404;
    return {
      reminder: { enabled: false, time: DEFAULT_REMINDER_TIME, timeZone },
      unsupported,
      failed: Boolean(error) && !unsupported,
    };
  }
  const minutes = hmToMinutes(data.time);
  const time = minutes === null ? DEFAULT_REMINDER_TIME : minutesToHm(minutes);
  return { reminder: { ...data, time, timeZone: data.timeZone || timeZone }, unsupported: false, failed: false };
}

export const reminderSummary = ({ enabled, time }: PracticeReminder) =>
  enabled ? `Codziennie o ${time}` : 'Wyłączone';

const UNSUPPORTED = [404, 405, 501];
const TECHNICAL = /^(?:invalid|failed|bad request)/i;

export function reminderSaveError(failure: unknown): string {
  if (!(failure instanceof ApiError) || failure.status === 0) return OFFLINE_TEXT;
  const { status } = failure;
  if (UNSUPPORTED.includes(status)) return 'Serwer nie obsługuje jeszcze przypomnień. Spróbuj później.';
  if (status === 429) return 'Za dużo zmian naraz. Spróbuj za chwilę.';
  const detail = detailOf(failure);
  const isSentence = detail !== '' && status >= 400 && status < 500 && !TECHNICAL.test(detail);
  return isSentence ? detail : REMINDER_LOST;
}
