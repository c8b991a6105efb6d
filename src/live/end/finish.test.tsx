import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { ApiError } from '#/api/problems';
import { completeLesson, getLesson, noShowLesson } from '#/scheduling/lessons/api';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { recordAttendance } from '#/scheduling/todo/api';
import { endLiveSession } from '../api';
import { useFinish } from './finish';

vi.mock('#/scheduling/lessons/api');
vi.mock('#/scheduling/todo/api');
vi.mock('../api');
vi.mock('#/widgets/refresh', () => ({ refreshWidgets: async () => {} }));

const planned = { id: 'l1', status: 'PLANNED', studentId: 'ola' } as ScheduledLesson;
const marked = { ...planned, status: 'COMPLETED' } as ScheduledLesson;
beforeEach(() => {
  vi.clearAllMocks();
  for (const write of [noShowLesson, recordAttendance]) vi.mocked(write).mockResolvedValue(marked);
});
const group = { ...planned, studentId: null, groupId: 'g1', participants: [{ studentId: 'ola' }] } as ScheduledLesson;

function open(lesson?: ScheduledLesson) {
  const cache = new QueryClient();
  const onDone = vi.fn();
  const wrapper = ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={cache}>{children}</QueryClientProvider>
  );
  const { result } = renderHook(
    () => useFinish({ liveSessionId: 'l1', lesson, outcome: 'absent', absent: new Set(['ola', 'left']), onDone }),
    { wrapper },
  );
  return { result, onDone, save: () => act(() => result.current.finish()) };
}

test('a lesson that has not loaded yet is read first; without it nothing is ended', async () => {
  vi.mocked(getLesson).mockRejectedValueOnce(new ApiError('x', 500)).mockResolvedValueOnce(planned);
  const { result, onDone, save } = open();
  await save();
  expect(result.current.errorWhile(true)).toBe('Serwer jest chwilowo niedostępny. Spróbuj za chwilę.');
  expect(endLiveSession).not.toHaveBeenCalled();
  await save();
  expect(vi.mocked(noShowLesson).mock.lastCall?.[0]).toBe('l1');
  expect(onDone).toHaveBeenCalledOnce();
});

test('a group is marked only by somebody who has seen its list, and without those who have left it', async () => {
  vi.mocked(getLesson).mockResolvedValueOnce(group);
  const late = open();
  await late.save();
  expect(late.result.current.errorWhile(true)).toMatch('Sprawdź obecność');
  expect(endLiveSession).not.toHaveBeenCalled();
  await open(group).save();
  expect(vi.mocked(recordAttendance).mock.lastCall?.slice(0, 2)).toEqual(['l1', ['ola']]);
  expect(endLiveSession).toHaveBeenCalledOnce();
});

test('a lesson that was marked before is only ended', async () => {
  await open(marked).save();
  expect(completeLesson).not.toHaveBeenCalled();
  expect(noShowLesson).not.toHaveBeenCalled();
  expect(endLiveSession).toHaveBeenCalledOnce();
});
