import { expect, test } from 'vitest';
import { describeRrule, rruleDayCode } from './rules';

const tuesday = new Date(2027, 2, 2, 17);

test.each([
  ['FREQ=WEEKLY;INTERVAL=1;BYDAY=TU', 'co tydzień, wtorek · bez końca'],
  ['FREQ=WEEKLY;BYDAY=TU;COUNT=2', 'co tydzień, wtorek · 2 lekcji'],
  ['FREQ=WEEKLY;interval=2;COUNT=8', 'co 2 tygodnie, wtorek · 8 lekcji'],
  ['FREQ=WEEKLY;INTERVAL=3;;=x;COUNT=', 'co 3 tyg., wtorek · bez końca'],
  ['FREQ=WEEKLY;UNTIL=20270630', 'co tydzień, wtorek · do 30 czerwca'],
  ['FREQ=WEEKLY;UNTIL=20270630T120000Z', 'co tydzień, wtorek · do 30 czerwca'],
  ['FREQ=WEEKLY;UNTIL=kiedyś', 'co tydzień, wtorek · bez końca'],
])('%s: %s', (rule, text) => {
  expect(describeRrule(rule, tuesday.toISOString())).toBe(text);
});

test('weekday codes begin on Sunday', () => {
  expect(rruleDayCode(tuesday)).toBe('TU');
  expect(rruleDayCode(new Date(2027, 2, 7))).toBe('SU');
});
