import { useState } from 'react';
import type { AvailabilityTemplate, UnavailabilityPeriod } from '#/scheduling/availability/types';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { hasDetail } from '../tiles/rules';
import { dayRecords, gridSize, tilesOf } from './geometry';

type Content = {
  days: readonly Date[];
  lessons: readonly ScheduledLesson[];
  templates: readonly AvailabilityTemplate[];
  timeOff: readonly UnavailabilityPeriod[];
};

/** What each day holds, and where it stands. It stays the same until its content or the width does not. */
export function useGridLayout({ days, lessons, templates, timeOff }: Content) {
  const [width, setWidth] = useState(0);
  const size = gridSize(width, days.length);
  const records = dayRecords(days, lessons, templates, timeOff);
  const tiles = records.map((record) => tilesOf(record, size));
  const detailed = tiles.flatMap((some) => some.filter(hasDetail).map(({ lesson }) => lesson));
  return { width, setWidth, size, records, tiles, detailed };
}
