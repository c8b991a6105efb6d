// What a notification means to the app: the data it touches, the screen it opens, the kind it is listed under.

import { isId } from '#/api/ids';
import { isRecord } from '#/api/problems';
import { learnHref } from '#/learning/links';
import { appRouteForWebPath } from './paths';
import type { PushData } from './types';

type Type = string | null | undefined;

export const UNMARKED_LESSONS_REMINDER = 'UNMARKED_LESSONS_REMINDER';
export const PRACTICE_REMINDER = 'PRACTICE_REMINDER';
export const DAILY_REPORT_REMINDER = 'DAILY_REPORT_REMINDER';
export const LESSON_READY = 'LESSON_READY';

/** A family of types; a name that ends in "_" stands for all that begin so. */
const family = (...names: string[]) => {
  const whole = new Set(names);
  const beginnings = names.filter((name) => name.endsWith('_'));
  return (type: Type): boolean =>
    !!type && (whole.has(type) || beginnings.some((beginning) => type.startsWith(beginning)));
};

const isDecisionType = family('BOOKING_TERM_PROPOSED', 'BOOKING_TERM_COUNTERED', 'SERIES_PROPOSED', 'SERIES_COUNTERED');
const isLessonType = family(
  'SESSION_',
  'TERM_CHANGED',
  'LESSON_REMINDER',
  'LESSON_SCHEDULED',
  'BOOKING_TERM_REJECTED',
  'BOOKING_TERM_WITHDRAWN',
  'BOOKING_TERM_EXPIRED',
  'SERIES_STOPPED',
  'SERIES_CHANGED',
  'SERIES_BOOKED_BY_STUDENT',
);
const isBillingType = family(
  'CHARGE_ACTION_REQUIRED',
  'AUTO_TOP_UP_DONE',
  'PRICING_CHANGED',
  'SUBSCRIPTION_',
  'PAYMENT_METHOD_',
  'COURSE_PURCHASE_',
  'PLATFORM_INVOICE_',
);
const isAiCreditsType = family('AI_CREDITS_LOW', 'AI_CREDITS_DEPLETED', 'AI_PLAN_ENDED');
const isHomeworkType = family('ASSIGNMENT_PUBLISHED', 'SUBMISSION_GRADED', 'SUBMISSION_RETURNED');
const isCourseStateType = family('COURSE_COMPLETED', 'WITHDRAWAL_DECIDED', 'WITHDRAWAL_REQUESTED');
const isPracticeType = family(PRACTICE_REMINDER, LESSON_READY);
const isReportType = family('DAILY_REPORT_QUESTION', 'DAILY_REPORT_DIGEST');

export const affectsSchedule = (type: Type) =>
  isDecisionType(type) || isLessonType(type) || type === UNMARKED_LESSONS_REMINDER;
export const affectsPractice = (type: Type) =>
  isHomeworkType(type) || isPracticeType(type) || type === DAILY_REPORT_REMINDER || type === 'SUBMISSION_RECEIVED';
export const affectsAiCredits = isAiCreditsType;

const isFilled = (value: unknown): value is Record<string, unknown> => isRecord(value) && Object.keys(value).length > 0;

/** The platform hands the data over in the content or, depending on how the push was sent, inside the trigger. */
export function pushDataOf(
  content: { data?: unknown } | null | undefined,
  trigger: { payload?: unknown } | null | undefined,
): PushData {
  if (isFilled(content?.data)) return content.data;
  const payload = trigger?.payload;
  if (!isRecord(payload)) return {};
  const { aps: _aps, body, ...rest } = payload;
  return isFilled(body) ? body : rest;
}

export const typeOf = ({ type }: PushData) => (typeof type === 'string' ? type : '');

export const lessonIdOf = (data: PushData | null | undefined): string | null =>
  [data?.lessonId, data?.sessionId].find((id): id is string => typeof id === 'string' && id !== '') ?? null;

/** A push may name a page of the web app instead of a type that this version knows. */
function pathTarget({ path }: PushData): string | null {
  if (typeof path !== 'string' || !path.startsWith('/') || path.startsWith('//')) return null;
  const [pathname, query] = path.split('?');
  const route = appRouteForWebPath(`/app${pathname}`, query);
  return route === '/' ? null : route;
}

function idOf(value: unknown): string | null {
  const text = typeof value === 'number' ? String(value) : value;
  return isId(text) ? text : null;
}

function detailRoute(list: string, value: unknown) {
  const id = idOf(value);
  return id ? `${list}/${id}` : list;
}

/** The screen that a notification opens. Ids that are none lead to the list. */
export function pushTarget(type: Type, data: PushData, isStaff = false): string {
  const courseId = idOf(data.courseId);
  if (!type || isBillingType(type)) return '/notifications';
  if (type === 'MESSAGE_RECEIVED') return detailRoute('/messages', data.conversationId);
  if (isAiCreditsType(type)) return isStaff ? '/ai-credits' : '/notifications';
  if (type === UNMARKED_LESSONS_REMINDER) return '/';
  if (isStaff && type === 'SUBMISSION_RECEIVED') return detailRoute('/work', data.submissionId);
  if (isStaff && isReportType(type)) return '/work?kind=reports';
  if (isHomeworkType(type)) return learnHref({ assignmentId: idOf(data.assignmentId), courseId });
  if (type === DAILY_REPORT_REMINDER) return learnHref({ courseId, report: true });
  if (isPracticeType(type) || (isCourseStateType(type) && !isStaff)) return learnHref({ courseId });
  if (isDecisionType(type)) return '/lessons?inbox=1';
  if (isLessonType(type)) return detailRoute('/lessons', lessonIdOf(data));
  if (type === 'AI_SUMMARY_READY') return detailRoute('/lessons', data.sessionId);
  return pathTarget(data) ?? '/notifications';
}

/** Opens a detail screen of a tab on top of the tab's list, so that Back leads there. */
export const pushOptions = (route: string): { withAnchor: true } | undefined =>
  /^\/(?:lessons|messages|work)\/[^/?#]/.test(route) ? { withAnchor: true } : undefined;

type NotificationKind =
  | 'billing'
  | 'credits'
  | 'today'
  | 'learn'
  | 'decision'
  | 'lesson'
  | 'ai'
  | 'message'
  | 'people'
  | 'other';

export function notificationKind(type: Type, isStaff = false): NotificationKind {
  if (isBillingType(type)) return 'billing';
  if (isAiCreditsType(type)) return isStaff ? 'credits' : 'other';
  if (type === UNMARKED_LESSONS_REMINDER) return 'today';
  if (isHomeworkType(type) || isPracticeType(type) || type === DAILY_REPORT_REMINDER) return 'learn';
  if (isCourseStateType(type)) return isStaff ? 'other' : 'learn';
  if (isDecisionType(type)) return 'decision';
  if (isLessonType(type)) return 'lesson';
  if (type === 'AI_SUMMARY_READY') return 'ai';
  if (type === 'MESSAGE_RECEIVED') return 'message';
  if (type === 'ENROLLMENT_CONFIRMED') return 'people';
  return 'other';
}
