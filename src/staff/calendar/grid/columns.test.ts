import { expect, test } from 'vitest';
import { layoutColumn } from './columns';

const day = (...spans: string[]) =>
  spans.map((span) => {
    const [startsAt = '', endsAt = ''] = span.split('-').map((time) => `2027-03-01T${time}:00Z`);
    return { startsAt, endsAt };
  });

test.each([
  [
    ['09:00-10:00', '10:00-11:00'],
    ['0/1', '0/1'],
  ],
  [
    ['09:00-10:00', '09:30-10:30', '10:00-11:00'],
    ['0/2', '1/2', '0/2'],
  ],
  [
    ['09:00-12:00', '10:30-11:00', '09:30-10:00'],
    ['0/2', '1/2', '1/2'],
  ],
  [
    ['09:00-10:00', '09:00-10:00', '09:00-10:00', '12:00-13:00'],
    ['0/3', '1/3', '2/3', '0/1'],
  ],
])('%j stand side by side at %j', (spans, columns) => {
  expect(layoutColumn(day(...spans)).map(({ level, levels }) => `${level}/${levels}`)).toEqual(columns);
});
