import type { Term } from '../terms/types';

/** One weekly block of duty hours, on the local clock. */
export type AvailabilityTemplate = {
  id: string;
  instructorId: string;
  /** 1 Monday to 7 Sunday; 0 for a weekday that we don't know. */
  dayOfWeek: number;
  /** HH:MM, the end excluded. */
  startsAtTime: string;
  endsAtTime: string;
  timezone: string;
  active: boolean;
};

export type SentTemplate = {
  id: string;
  instructorId: string;
  weekday: string;
  startTime: string;
  endTime: string;
  timezone: string;
  active: boolean;
};

export type NewTemplate = Pick<
  AvailabilityTemplate,
  'instructorId' | 'dayOfWeek' | 'startsAtTime' | 'endsAtTime' | 'timezone'
>;

export type UnavailabilityKind = 'VACATION' | 'SICK' | 'OTHER';

/** Time off, the end excluded. */
export type UnavailabilityPeriod = Term & {
  id: string;
  instructorId: string;
  kind: UnavailabilityKind;
  note: string | null;
};

export type NewUnavailability = Term & { instructorId: string; kind: UnavailabilityKind; note?: string };

export type SchedulingPrefs = {
  instructorId: string;
  defaultLessonDurationMinutes: number;
  breakMinutes: number;
  slotGranularityMinutes: number;
};

export type UnavailabilityQuery = { instructorId?: string; from?: string; to?: string };
export type FreeWindowQuery = { instructorId: string; durationMinutes: number; from: string; to: string };

/** Every free term of the wanted length, and those that suit the teacher's day best. */
export type FreeWindowTerms = { starts: Term[]; recommended: { startsAt: string }[] };
