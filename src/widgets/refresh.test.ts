import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { beginStay, endStay } from '#/api/stay';
import type { WidgetLesson, WidgetSnapshot } from './data/types';
// The phone's: a browser has no widgets.
import { refreshWidgets } from './refresh.ts';

const { loadWidgetSnapshot, removeStoredData, ...homeScreen } = vi.hoisted(() => ({
  loadWidgetSnapshot: vi.fn(),
  removeStoredData: vi.fn(),
  isAnyPlaced: vi.fn(),
  redrawWidgets: vi.fn(),
}));
const { isAnyPlaced, redrawWidgets } = homeScreen;
vi.mock('./data/load', () => ({ loadWidgetSnapshot }));
vi.mock('./data/stored', () => ({ removeStoredData }));
vi.mock('#/platform/system/home-widgets', () => homeScreen);

const MINUTE_MS = 60_000;
const start = new Date('2027-03-03T13:00').getTime();
const loads = () => loadWidgetSnapshot.mock.calls.map(([{ force }]) => force);

const lessonIn = (minutes: number): WidgetSnapshot => {
  const startsAt = new Date(start + minutes * MINUTE_MS).toISOString();
  const endsAt = new Date(start + (minutes + 45) * MINUTE_MS).toISOString();
  const lesson: WidgetLesson = { id: '1', startsAt, endsAt, who: '', topic: null, status: 'PLANNED', mine: true };
  const counters = { pending: 0, unread: 0 };
  const data = { staff: true, lessons: [lesson], ...counters, fetchedAt: startsAt, tenantTid: 'sowa' };
  return { kind: 'data', offline: false, data };
};

beforeEach(() => {
  vi.useFakeTimers({ now: start });
  vi.clearAllMocks();
  loadWidgetSnapshot.mockResolvedValue({ kind: 'signedOut' });
  isAnyPlaced.mockResolvedValue(true);
  redrawWidgets.mockResolvedValue(undefined);
});
afterEach(() => vi.useRealTimers());

test('calls during a run share it; those that must not get one more together', async () => {
  await Promise.all([refreshWidgets(), refreshWidgets(), refreshWidgets()]);
  expect(loads()).toEqual([false]);
  await Promise.all([
    refreshWidgets(),
    refreshWidgets(),
    refreshWidgets({ force: true }),
    refreshWidgets({ force: true }),
  ]);
  expect(loads()).toEqual([false, false, true]);
});

test('the next person gets a run of their own', async () => {
  const earlier = refreshWidgets();
  endStay();
  beginStay();
  await Promise.all([earlier, refreshWidgets()]);
  expect(loads()).toEqual([false, true]);
});

test('without a widget nobody asks the school, and no plan stays on the phone', async () => {
  isAnyPlaced.mockResolvedValue(false);
  await refreshWidgets({ force: true });
  expect(loads()).toEqual([]);
  expect(removeStoredData).toHaveBeenCalledOnce();
});

test('one widget that fails does not hold up the others', async () => {
  redrawWidgets.mockRejectedValueOnce(new Error('no room'));
  await refreshWidgets();
  expect(redrawWidgets.mock.calls.map(([name]) => name)).toEqual(['NextLesson', 'DayPlan', 'Counters']);
});

test('the widgets follow the start and the end of a lesson', async () => {
  loadWidgetSnapshot.mockResolvedValue(lessonIn(60));
  await refreshWidgets();
  await vi.advanceTimersByTimeAsync(60 * MINUTE_MS + 14_999);
  expect(loads()).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(1);
  expect(loads()).toHaveLength(2);
  await vi.advanceTimersByTimeAsync(45 * MINUTE_MS);
  expect(loads()).toHaveLength(3);
  expect(vi.getTimerCount()).toBe(0);
});

test('a lesson that is far away, or of somebody who has left, wakes nobody', async () => {
  loadWidgetSnapshot.mockResolvedValue(lessonIn(359));
  await refreshWidgets();
  expect(vi.getTimerCount()).toBe(1);
  loadWidgetSnapshot.mockResolvedValue(lessonIn(370));
  await refreshWidgets();
  expect(vi.getTimerCount()).toBe(0);
  loadWidgetSnapshot.mockResolvedValue(lessonIn(60));
  await refreshWidgets();
  loadWidgetSnapshot.mockResolvedValue({ kind: 'signedOut' });
  await refreshWidgets();
  expect(vi.getTimerCount()).toBe(0);
});
