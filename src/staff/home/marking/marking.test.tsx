import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ApiError } from '#/api/problems';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { getToMarkPage, markLessons, undoLessonMarks } from '#/scheduling/todo/api';
import type { ToMarkItem } from '#/scheduling/todo/types';
import { useMarking, useMorePages, selectableOf, whenAndWhat, withMore } from './marking';

vi.mock('#/scheduling/todo/api');
vi.mock('#/widgets/refresh', () => ({ refreshWidgets: async () => {} }));
beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

const cache = new QueryClient();
const wrapper = ({ children }: { children: ReactNode }) => (
  <QueryClientProvider client={cache}>{children}</QueryClientProvider>
);
const item = (id: string, attendanceRequired = false): ToMarkItem => ({
  lesson: { id } as ScheduledLesson,
  attendanceRequired,
});
const ids = (items: ToMarkItem[]) => items.map(({ lesson }) => lesson.id).join('');

const lessons = ['a', 'b', 'c'].map((id) => item(id).lesson);
const pages = { drop: vi.fn(), error: null, clearError: () => {} };
const ok = (id: string) => ({ id, status: 'OK', lesson: { id, version: 2, status: 'COMPLETED' } as never });

test('lessons that could not be marked stay selected; the others can be taken back for 15 s', async () => {
  const { result } = renderHook(() => useMarking(lessons, pages), { wrapper });
  act(() => result.current.toggle('c'));
  act(() => result.current.toggle('a'));
  act(() => result.current.toggle('b'));

  vi.mocked(markLessons).mockResolvedValueOnce({ results: [ok('c'), ok('a'), { id: 'b', status: 'X' }], succeeded: 2 });
  await act(() => result.current.markAs('COMPLETED'));
  expect(vi.mocked(markLessons).mock.lastCall?.slice(0, 2)).toEqual([['c', 'a', 'b'], 'COMPLETED']);
  expect(pages.drop).toHaveBeenCalledWith(['c', 'a']);
  const text = 'Oznaczono 2, nie udało się 1.';
  expect(result.current).toMatchObject({ selected: new Set('b'), error: text, offer: { text } });

  act(() => void vi.advanceTimersByTime(14_999));
  expect(result.current.offer).not.toBeNull();
  act(() => void vi.advanceTimersByTime(1));
  expect(result.current).toMatchObject({ offer: null, error: text });
});

test('marks without a clear reply are sent by nobody again, and their error goes with the lessons', async () => {
  const { result, rerender } = renderHook((left: typeof lessons) => useMarking(left, pages), {
    wrapper,
    initialProps: lessons,
  });
  act(() => result.current.toggle('a'));
  vi.mocked(markLessons).mockReset().mockRejectedValueOnce(new ApiError('', 503));
  await act(() => result.current.markAs('COMPLETED'));
  expect(result.current.error).toMatch(/^Serwer/);
  await act(async () => rerender(lessons.slice(1)));
  expect(result.current).toMatchObject({ error: null, offer: null });
  expect(markLessons).toHaveBeenCalledOnce();
});

test('a mark that fails as a whole keeps the selection, and the offer to take back the one before', async () => {
  const { result } = renderHook(() => useMarking(lessons, pages), { wrapper });
  act(() => result.current.toggle('a'));
  vi.mocked(markLessons).mockResolvedValueOnce({ results: [ok('a')], succeeded: 1 });
  await act(() => result.current.markAs('NO_SHOW'));
  act(() => result.current.selectAll());
  vi.mocked(markLessons).mockRejectedValueOnce(new ApiError('x', 400));
  await act(() => result.current.markAs('NO_SHOW'));
  expect(result.current).toMatchObject({
    selected: new Set('abc'),
    error: 'Nie udało się oznaczyć lekcji.',
    offer: { text: 'Zapisano nieobecność.' },
  });

  vi.mocked(undoLessonMarks).mockResolvedValueOnce({ results: [], succeeded: 0 });
  await act(() => result.current.takeBack(result.current.offer!));
  expect(undoLessonMarks).toHaveBeenCalledWith([{ lessonId: 'a', expectedVersion: 2 }], expect.any(String));
  expect(result.current).toMatchObject({
    offer: null,
    error: 'Cofnięto 0 z 1 — reszta zmieniła się w międzyczasie.',
  });
});

test('a mark that could not be taken back can still be for a while, however long that has taken', async () => {
  const { result } = renderHook(() => useMarking(lessons, pages), { wrapper });
  act(() => result.current.toggle('a'));
  vi.mocked(markLessons).mockResolvedValueOnce({ results: [ok('a')], succeeded: 1 });
  await act(() => result.current.markAs('COMPLETED'));
  const undone = Promise.withResolvers<never>();
  vi.mocked(undoLessonMarks).mockReturnValueOnce(undone.promise);
  act(() => void result.current.takeBack(result.current.offer!));
  act(() => void vi.advanceTimersByTime(20_000));
  await act(async () => undone.reject(new ApiError('x', 503)));
  expect(result.current).toMatchObject({
    offer: { text: 'Lekcja zaliczona.' },
    error: expect.stringMatching(/^Serwer/),
  });
  act(() => void vi.advanceTimersByTime(15_000));
  expect(result.current).toMatchObject({ offer: null, error: null });
});

test('pages follow one another until the first one changes', async () => {
  const first = [item('a')];
  const { result, rerender } = renderHook(({ items }) => useMorePages(items, 'after a'), {
    wrapper,
    initialProps: { items: first },
  });
  vi.mocked(getToMarkPage).mockResolvedValueOnce({ items: [item('b'), item('c')], next: 'after c' });
  await act(() => result.current.load());
  vi.mocked(getToMarkPage).mockResolvedValueOnce({ items: [item('d')], next: null });
  await act(() => result.current.load());
  expect(vi.mocked(getToMarkPage).mock.calls).toEqual([['after a'], ['after c']]);
  expect([ids(result.current.items), result.current.hasNext]).toEqual(['bcd', false]);

  act(() => result.current.drop(['c']));
  expect(ids(result.current.items)).toBe('bd');
  rerender({ items: [item('b')] });
  expect([ids(result.current.items), result.current.hasNext]).toEqual(['', true]);
});

test('rows', () => {
  const shown = withMore([item('a'), item('b', true)], [item('b'), item('c')]);
  expect(ids(shown)).toBe('abc');
  expect(selectableOf(shown).map(({ id }) => id)).toEqual(['a', 'c']);
  const startsAt = new Date(2025, 2, 5, 17).toISOString();
  expect(whenAndWhat({ startsAt, topic: '  ' })).toBe('śr 5 mar 17:00');
  expect(whenAndWhat({ startsAt, topic: ' Ułamki ' })).toBe('śr 5 mar 17:00 · Ułamki');
});
