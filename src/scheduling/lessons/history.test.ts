/*
 * Checks the Polish sentences for each kind of history event, mostly as staff read them, and the
 * short time beside them. Each case gives only the fields that matter; the rest comes from a base
 * event that the case is spread over.
 */
import { expect, test } from 'vitest';
import { historyText, historyWhen } from './history';
import type { LessonHistoryEvent } from './types';

// Local times, so that the words don't depend on where the test runs.
const monday = new Date(2025, 2, 3, 9, 0).toISOString();
const wednesday = new Date(2025, 2, 5, 17, 30).toISOString();
/**
 * Both ends of one move, from Monday to Wednesday; `span` below is how the two read in a sentence.
 */
const moved = { fromStartsAt: monday, toStartsAt: wednesday };
const span = 'z poniedziałku 03.03, 9:00 na środę 05.03, 17:30';

// The cases cover who acted, why, and what happens when either is missing. A move with only a
// target drops the "z …" half. A system actor is named for an automatic mark or reinstatement, but
// not for an accepted proposal or an undone mark. The cast in the last case lets an unknown type
// through to the fallback sentence.
test.each<[Partial<LessonHistoryEvent>, string]>([
  [{ type: 'CREATED', byRole: 'TENANT_OWNER' }, 'Zaplanowana przez szkołę'],
  [{ type: 'CREATED', reason: 'REPLACEMENT', byRole: 'STUDENT' }, 'Umówiona przez ucznia w zamian za odwołaną lekcję'],
  [{ type: 'CREATED', reason: 'SERIES', byRole: 'TEACHER' }, 'Zaplanowana w cyklu'],
  [{ type: 'MOVED', byRole: 'STUDENT', ...moved }, `Przeniesiona przez ucznia ${span}`],
  [{ type: 'MOVED', byRole: 'TEACHER', byUserId: 'me', ...moved }, `Przeniesiona przez Ciebie ${span}`],
  [{ type: 'MOVED', toStartsAt: wednesday }, 'Przeniesiona na środę 05.03, 17:30'],
  [{ type: 'MOVED', reason: 'SERIES_CHANGED', byRole: 'TEACHER' }, 'Przeniesiona przy zmianie cyklu'],
  [{ type: 'PROPOSAL_ACCEPTED', byRole: 'SYSTEM', ...moved }, `Przeniesiona po przyjęciu propozycji ${span}`],
  [
    { type: 'CANCELLED', reason: 'REPLACED', byRole: 'STUDENT' },
    'Odwołana przez ucznia — w zamian umówiona nowa lekcja',
  ],
  [{ type: 'CANCELLED', reason: 'INSTRUCTOR_UNAVAILABLE' }, 'Odwołana — nieobecność nauczyciela'],
  [{ type: 'MARKED', toStatus: 'NO_SHOW', byRole: 'TEACHER' }, 'Oznaczona jako nieobecność'],
  [{ type: 'MARKED', toStatus: 'COMPLETED', byRole: 'SYSTEM' }, 'Oznaczona jako zaliczona automatycznie'],
  [{ type: 'MARK_REVERTED', fromStatus: 'CANCELLED', byRole: 'SYSTEM' }, 'Przywrócona automatycznie'],
  [{ type: 'MARK_REVERTED', fromStatus: 'COMPLETED', byRole: 'SYSTEM' }, 'Cofnięto oznaczenie'],
  [{ type: 'ARCHIVED' as 'MOVED' }, 'Zmiana lekcji'],
])('staff read %o as "%s"', (event, text) => {
  expect(historyText({ id: 'e', type: 'MOVED', at: monday, ...event }, 'staff', 'me')).toBe(text);
});

// No user id is passed here, so "przez Ciebie" comes from the role and the viewer's side alone.
test('a student reads of what students did as their own', () => {
  const event: LessonHistoryEvent = { id: 'e', type: 'CANCELLED', byRole: 'STUDENT', at: monday };
  expect(historyText(event, 'student')).toBe('Odwołana przez Ciebie');
});

// "dawno" does not parse as a date, so the result is empty text and not a broken date.
test('an event without a readable time has none', () => {
  expect([historyWhen({ at: wednesday }), historyWhen({ at: 'dawno' })]).toEqual(['05.03, 17:30', '']);
});
