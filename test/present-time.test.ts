import { beforeEach, expect, test, vi } from 'vitest';
import { enrollmentLabel } from '#/account/people/rules';
import { classInfo } from '#/learning/classes';
import { accessNotice } from '#/learning/course/rules';
import * as learning from '#/learning/dates';
import { homeworkItems } from '#/learning/homework/rules';
import { homeworkMeta } from '#/learning/homework/texts';
import type { Assignment } from '#/learning/homework/types';
import { course } from '#/learning/path/course-for-tests';
import { heroCopy } from '#/learning/path/hero';
import { lastResultLabel, lessonStatus, practiceLines } from '#/learning/path/labels';
import { findNode } from '#/learning/path/next';
import { streakGrid } from '#/learning/practice/rules';
import { testCardState } from '#/learning/tests/rules';
import { testConfirmLines, testMeta } from '#/learning/tests/texts';
import type { MyTestState, PracticeTest } from '#/learning/tests/types';
import { isJoinWindow } from '#/live/rules';
import { listWhen, relativeDay } from '#/messaging/conversations/texts';
import { assignmentExitText } from '#/player/practice/exit';
import * as credits from '#/review/credits/texts';
import { msToPhaseChange } from '#/scheduling/lessons/queries';
import { awaitsMark, dayCardChip, lessonStatusChip, tileState } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { actualLessonTime } from '#/student/detail/actual-time';
import { relativeDayLabel } from '#/ui/dates';

// A Tuesday noon.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2025, 2, 4, 12) }));

const at = (day: number, hour: number) => new Date(2025, 2, day, hour).toISOString();

const planned = { status: 'PLANNED', startsAt: at(4, 13), endsAt: at(4, 14) } as ScheduledLesson;
const tomorrow = { ...planned, startsAt: at(5, 13), endsAt: at(5, 14) };
const past = { ...planned, startsAt: at(4, 10), endsAt: at(4, 11) };
const exam = { questionCount: 10, maxAttempts: 3, passPercent: 60, closesAt: at(5, 8) } as PracticeTest;
const task = { id: 'a', status: 'PUBLISHED', dueAt: at(5, 8), points: 5 } as Assignment;
const late = { ...task, dueAt: at(3, 8) };
const last = { at: at(3, 8), correct: 3, total: 4 };
const lot = { remaining: 5, granted: 5, expiresAt: at(5, 8) } as Parameters<typeof credits.balanceParts>[0][number];
const begun = course([[{ inClass: 'current', questionCount: 8 }]]);
const node = findNode(begun.path, 'a')!;

test.each<[string, () => unknown, unknown]>([
  ['relativeDayLabel', () => relativeDayLabel(at(5, 8)), 'Jutro'],
  ['awaitsMark', () => awaitsMark(past), true],
  ['tileState', () => tileState(past), 'review'],
  ['lessonStatusChip', () => lessonStatusChip(past).state, 'review'],
  ['dayCardChip', () => dayCardChip(planned)?.label, 'za 1 h'],
  [
    'msToPhaseChange',
    () => msToPhaseChange([{ ...planned, phaseUntil: new Date(2025, 2, 4, 12, 1).toISOString() }]),
    61_000,
  ],
  ['isJoinWindow', () => [past, tomorrow].map((lesson) => isJoinWindow(lesson)), [true, false]],
  ['classInfo', () => classInfo([past, planned]).next, planned],
  ['accessNotice', () => accessNotice(at(5, 8))?.soon, true],
  ['dueLabel', () => learning.dueLabel(at(5, 8)), 'jutro 8:00'],
  ['dayLabel of learning', () => learning.dayLabel(at(3, 8)), 'wczoraj'],
  ['classDateLabel', () => learning.classDateLabel(at(5, 8)), 'jutro'],
  ['homeworkItems', () => homeworkItems([late], []).map(({ state }) => state), ['closed']],
  [
    'homeworkMeta',
    () => homeworkMeta({ assignment: task, submission: null, state: 'todo' }),
    'termin jutro 8:00 · 5 pkt',
  ],
  ['lastResultLabel', () => lastResultLabel(last), 'Ostatnio wczoraj · 3/4'],
  ['practiceLines', () => practiceLines(node, { last } as never), ['8 pytań', 'Ostatnio wczoraj · 3/4']],
  ['lessonStatus', () => lessonStatus(node, true, true, { nextClassAt: at(5, 8) })?.hint, 'Dokończycie jutro o 8:00'],
  [
    'heroCopy',
    () => heroCopy(begun.practice, begun.path, begun.main, { nextClassAt: at(5, 8) })?.subtitle,
    expect.stringContaining('jutro o 8:00'),
  ],
  [
    'streakGrid',
    () =>
      streakGrid([])
        .at(-1)
        ?.findIndex(({ today }) => today),
    1,
  ],
  [
    'testCardState',
    () => testCardState({ ...exam, opensAt: at(5, 8) }, {} as MyTestState),
    { kind: 'unavailable', reason: 'Otwiera się jutro 8:00.' },
  ],
  ['testMeta', () => testMeta(exam, null), expect.stringContaining('do jutro 8:00')],
  [
    'testConfirmLines',
    () => testConfirmLines(exam, null).map(({ text }) => text),
    expect.arrayContaining(['Oddaj najpóźniej jutro 8:00.']),
  ],
  ['assignmentExitText', () => assignmentExitText(at(3, 8)), expect.stringContaining('już minął')],
  ['relativeDay', () => relativeDay(at(3, 8)), 'Wczoraj'],
  ['listWhen', () => listWhen(at(3, 8)), 'wczoraj'],
  ['actualLessonTime', () => actualLessonTime({ attendance: [{ joinedAt: at(4, 11) }] } as never)?.minutes, 60],
  ['dayLabel of credits', () => credits.dayLabel(at(3, 8)), '3 marca'],
  ['balanceParts', () => credits.balanceParts([lot]).length, 1],
  [
    'enrollmentLabel',
    () => enrollmentLabel({ status: 'ACTIVE', pausedAt: null, accessUntil: at(3, 8) }),
    'dostęp minął',
  ],
])('%s counts from the present time', (_, call, expected) => {
  expect(call()).toEqual(expected);
});
