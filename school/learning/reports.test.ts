// The school's side of daily reports.

import { expect, test } from 'vitest';
import type { DailyReport } from '#/learning/report/types';
import { school } from '../../test/school';
import { listen } from '../base/events.ts';
import { sowa } from '../people/schools.ts';
import { reportAssignmentId } from './homework-records.ts';

test('a report that a student corrects is judged anew, and its teachers hear of it as of a new one', async () => {
  const heard: string[] = [];
  const stop = listen(`tenant:${sowa.id}`, undefined, (frame) => frame.op === 'message' && heard.push(frame.type));
  const body = {
    assignmentId: reportAssignmentId,
    reportDate: new Date().toLocaleDateString('sv-SE'),
    chips: { minutes: 15 },
  };
  const { id, status } = await school.call<DailyReport>('zofia', '/daily-reports', body);
  const corrected = { ...body, question: 'Dlaczego?' };
  const report = await school.call<DailyReport>('zofia', `/daily-reports/${id}`, corrected, 'PUT');
  stop();
  expect([status, report.status, report.reasons]).toEqual(['GREEN', 'RED', ['QUESTION']]);
  expect(heard).toEqual(['reports.queue', 'reports.queue']);
});
