import { ADMIN_ROLES } from '#/session/roles';
import { hhmm } from '#/ui/dates';
import type { CategoryPreference, Channel, NotificationPreferences } from './types';

const CATEGORIES = new Map([
  ['LESSONS', 'Lekcje'],
  ['TERM_PROPOSALS', 'Propozycje terminów'],
  ['COURSE_ENROLLMENTS', 'Zapisy na kursy'],
  ['ASSIGNMENTS', 'Zadania'],
  ['MESSAGES', 'Wiadomości'],
  ['AI', 'AI'],
  ['BILLING', 'Rozliczenia'],
  ['LEGAL', 'Dokumenty'],
  ['SCHOOL', 'Szkoła'],
  ['LEARNING', 'Nauka'],
]);

export const GRID_CHANNELS: readonly { channel: Channel; label: string }[] = [
  { channel: 'inApp', label: 'W aplikacji' },
  { channel: 'push', label: 'Push' },
  { channel: 'email', label: 'E-mail' },
  { channel: 'digest', label: 'Podsumowanie' },
];

export const categoryLabel = (name: string) => CATEGORIES.get(name) ?? name;

/** In the app's order; what it doesn't know comes last, in the service's. */
export function categoryRows({ categories }: Pick<NotificationPreferences, 'categories'>) {
  const known = [...CATEGORIES.keys()];
  const place = (name: string) => (known.includes(name) ? known.indexOf(name) : known.length);
  return Object.entries(categories)
    .map(([name, preference]) => ({ name, preference }))
    .sort((a, b) => place(a.name) - place(b.name));
}

export function cellState(preference: CategoryPreference, channel: Channel) {
  const available = preference.available?.[channel] !== false;
  return { available, checked: available && preference[channel] };
}

export const seesAssistantSummaries = (roles: readonly string[]) =>
  [...ADMIN_ROLES, 'TEACHER', 'BILLING_MANAGER'].some((role) => roles.includes(role));

/** The minute of the day that "07:30" means; null for any other text. */
export function parseClock(text: string): number | null {
  const [, hours, minutes] = /^([01]\d|2[0-3]):([0-5]\d)$/.exec(text) ?? [];
  return hours && minutes ? Number(hours) * 60 + Number(minutes) : null;
}

export const formatClock = (minute: number) => hhmm(Math.min(1439, Math.max(0, Math.round(minute))));
