// A student's request for a new lesson, once or weekly, and who can teach it.

import type { NewLesson } from '#/scheduling/proposals/api';
import type { ProposalResult } from '#/scheduling/proposals/types';
import type { Term } from '#/scheduling/terms/types';
import type { NoticeText } from '#/scheduling/writing/write';
import { fmtDayRange } from '#/ui/dates';
import { dotted } from '#/ui/text/dotted';
import type {
  NewLessonRequest,
  SeriesEnd,
  SeriesRuleRequest,
  StudentRequestEligibility,
  StudentRequestPolicy,
  SeriesRulePreview,
} from './queries';

const DEFAULT_LESSON_MINUTES = 60;
export const SERIES_MIN_COUNT = 2;
export const SERIES_DEFAULT_COUNT = 10;

/** The lengths that the teacher offers, in that course where it has its own, from the shortest. */
export function requestDurations(
  eligibility: StudentRequestEligibility | null | undefined,
  instructorId: string | null | undefined,
  courseId?: string | null,
): number[] {
  const teacher = eligibility?.teachers.find((one) => one.instructorId === instructorId);
  const ofCourse = teacher?.courseDurations?.find((one) => one.courseId === courseId)?.durations;
  const offered = ofCourse?.length ? ofCourse : teacher?.durations;
  return offered?.length ? [...offered].sort((a, b) => a - b) : [DEFAULT_LESSON_MINUTES];
}

export function effectiveDuration(durations: readonly number[], chosen: number | null): number {
  if (chosen !== null && durations.includes(chosen)) return chosen;
  if (durations.includes(DEFAULT_LESSON_MINUTES)) return DEFAULT_LESSON_MINUTES;
  return durations[0] ?? DEFAULT_LESSON_MINUTES;
}

export const durationLabel = (minutes: number) => `${minutes} min`;

const endByDate = ({ seriesMaxUntil: until, seriesMaxUntilEndsAt: endsAt }: StudentRequestPolicy): SeriesEnd | null =>
  until && endsAt ? { kind: 'until', until, endsAt } : null;

export function defaultSeriesEnd(policy: StudentRequestPolicy): SeriesEnd {
  const { seriesLimit, seriesMaxCount } = policy;
  if (seriesLimit.mode === 'COUNT')
    return { kind: 'count', count: seriesMaxCount ?? seriesLimit.count ?? SERIES_DEFAULT_COUNT };
  return endByDate(policy) ?? { kind: 'count', count: SERIES_DEFAULT_COUNT };
}

export const canEndByDate = (policy: StudentRequestPolicy | null | undefined) =>
  Boolean(policy && policy.seriesLimit.mode !== 'COUNT' && endByDate(policy));

/** The school's maximum wins, even below the minimum. */
export function clampCount(count: number, max?: number | null): number {
  const wanted = Math.max(SERIES_MIN_COUNT, Number.isFinite(count) ? Math.trunc(count) : SERIES_MIN_COUNT);
  return Math.min(wanted, max ?? wanted);
}

/** What an end that was chosen for one teacher becomes with the next. */
export const endWithTeacher = (policy: StudentRequestPolicy, chosen: SeriesEnd | null | undefined): SeriesEnd =>
  chosen?.kind === 'count'
    ? { kind: 'count', count: clampCount(chosen.count, policy.seriesMaxCount) }
    : defaultSeriesEnd(policy);

const WEEKDAYS = ['SUNDAY', 'MONDAY', 'TUESDAY', 'WEDNESDAY', 'THURSDAY', 'FRIDAY', 'SATURDAY'];

export const seriesRuleRequest = (dtStart: string, end: SeriesEnd): SeriesRuleRequest => ({
  repeat: 'WEEKLY',
  weekdays: WEEKDAYS.filter((_, day) => day === new Date(dtStart).getDay()),
  dtStart,
  end: end.kind === 'count' ? { count: end.count } : { until: end.until },
});

export const newLessonRequestBody = ({
  instructorId,
  courseId,
  startsAt,
  endsAt,
  rule,
}: NewLesson & Term & { rule?: SeriesRulePreview | null }): NewLessonRequest => ({
  openChoice: false,
  newLesson: { instructorId, courseId },
  startsAt,
  endsAt,
  ...(rule && { rrule: rule.rrule }),
  ...(rule?.timezone && { timezone: rule.timezone }),
});

/** What a request would lead to, as a chip. */
export function outcomeState(outcome: string | null | undefined, isSeries: boolean) {
  if (outcome === 'APPLIED')
    return { label: isSeries ? 'Cykl umówiony od razu' : 'Umówione od razu', tone: 'lime' } as const;
  if (outcome === 'LATE_APPROVAL') return { label: 'Po terminie · decyduje nauczyciel', tone: 'warn' } as const;
  if (outcome === 'APPROVAL') return { label: 'Do zatwierdzenia przez nauczyciela', tone: 'neutral' } as const;
  return null;
}

/** What an earlier press has asked for is named: the student has chosen another term or teacher since. */
export function newLessonSentNotice(
  { outcome, earlier }: Partial<ProposalResult>,
  isSeries: boolean,
  teacher?: string,
): NoticeText {
  const { title, body } = sentText(outcome, earlier ? Boolean(earlier.rrule) : isSeries);
  if (!earlier?.startsAt || !earlier.endsAt) return { title, body };
  return { title, body: `${dotted(fmtDayRange(earlier.startsAt, earlier.endsAt), teacher)}. ${body}` };
}

function sentText(outcome: string | undefined, isSeries: boolean): NoticeText {
  const told = 'Nauczyciel dostanie powiadomienie.';
  if (outcome === 'APPLIED')
    return isSeries
      ? { title: 'Cykl umówiony', body: `Lekcje są już w kalendarzu. ${told}` }
      : { title: 'Lekcja umówiona', body: `Termin jest już w kalendarzu. ${told}` };
  return { title: 'Prośba wysłana', body: isSeries ? `${told} Do jego decyzji cykl nie powstaje.` : told };
}

export const clashCount = (preview: { clashes?: unknown[] | null } | null | undefined) => preview?.clashes?.length ?? 0;

export const REQUESTS_PAUSED_TEXT = 'Prośby wstrzymane — skontaktuj się ze szkołą.';
export const NO_ENROLLMENT_TEACHER_TEXT =
  'Nie masz przypisanego nauczyciela w tym kursie. Przypisanie wykonuje szkoła.';

export const requestsPaused = (eligibility: StudentRequestEligibility | null | undefined) =>
  eligibility?.reason === 'PAYER_BLOCKED';

export const requestTeachers = (
  eligibility: StudentRequestEligibility | null | undefined,
  courseId: string | null | undefined,
): string[] =>
  (eligibility?.teachers ?? [])
    .filter(({ hasTerms, courseIds }) => hasTerms && Boolean(courseId) && courseIds.includes(courseId ?? ''))
    .map(({ instructorId }) => instructorId);
