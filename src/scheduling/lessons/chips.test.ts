/*
 * Pins down the wording of the staff chips around the edges of a lesson's time, with a fixed `now`
 * and lessons placed by minutes from it.
 */
import { expect, test } from 'vitest';
import { dayCardChip, lessonStatusChip } from './chips';
import type { ScheduledLesson } from './types';

const now = new Date(2027, 2, 1, 12);
const inMinutes = (minutes: number) => new Date(now.getTime() + minutes * 60_000).toISOString();
/**
 * An hour-long planned lesson that starts `start` minutes from `now`; a negative number puts the
 * start in the past.
 */
const lesson = (start: number, fields: Partial<ScheduledLesson> = {}): ScheduledLesson => ({
  id: 'l',
  version: 1,
  status: 'PLANNED',
  lifecycle: 'SCHEDULED',
  startsAt: inMinutes(start),
  endsAt: inMinutes(start + 60),
  instructorId: 't',
  phase: 'PLANNED',
  ...fields,
});

// Minutes are rounded before they are compared with 60, so 59 min 40 s reads "za 1 h". 89 minutes
// round to 1 h and 90 to 2 h. At -60 the lesson ends exactly now and still runs; undefined means
// no chip.
test.each<[string | undefined, ScheduledLesson]>([
  ['za 0 min', lesson(1 / 3)],
  ['za 59 min', lesson(59)],
  ['za 1 h', lesson(59 + 2 / 3)],
  ['za 1 h', lesson(89)],
  ['za 2 h', lesson(90)],
  ['trwa', lesson(0)],
  ['trwa', lesson(-60)],
  [undefined, lesson(-61)],
  ['trwa', lesson(30, { phase: 'IN_PROGRESS' })],
  [undefined, lesson(-90, { phase: 'TO_MARK' })],
  ['przełożona', lesson(30, { moved: true, previousStartsAt: inMinutes(0) })],
  ['odwołana — płatna', lesson(30, { phase: null, status: 'CANCELLED', outcome: 'CANCELLED_BILLABLE' })],
  ['prośba o termin', lesson(30, { awaiting: true })],
])('the day plan says %s', (label, given) => {
  expect(dayCardChip(given, now)?.label).toBe(label);
});

test('elsewhere a moved lesson names its old term', () => {
  const moved = lesson(30, { moved: true, previousStartsAt: inMinutes(0) });
  expect(lessonStatusChip(moved, 'staff', now)).toEqual({
    state: 'moved',
    label: 'przeniesiona z pon 1 mar 12:00',
    tone: 'warn',
  });
});
