import { expect, test } from 'vitest';
import { effectOf, GAP_KEYS } from './events';

test.each([
  ['lessons', null, { keys: [['lessons'], ['lesson-series'], ['term-proposals'], ['live-sessions']] }],
  ['credits.alert', {}, { keys: [['ai-credits'], ['notifications'], ['inbox']] }],
  ['tenant_status', {}, { keys: [], refreshSession: true }],
  ['coverage', { courseId: 'c1' }, { keys: [], coverageCourseId: 'c1' }],
  ['coverage', { courseId: 7 }, { keys: [], coverageCourseId: null }],
  ['coverage', null, { keys: [], coverageCourseId: null }],
  ['constructor', {}, null],
])('%s with %o means %o', (type, payload, effect) => expect(effectOf(type, payload)).toEqual(effect));

test('a gap refreshes what the person looks at most', () => {
  expect(GAP_KEYS.flat().join(' ')).toBe(
    'lessons lesson-series term-proposals live-sessions notifications inbox conversations ai-artifacts practice review',
  );
});
