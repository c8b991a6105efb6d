import { beforeEach, expect, test, vi } from 'vitest';
import { createNoticeStore } from './notices';

beforeEach(() => void vi.useFakeTimers());

test('a new notice replaces the old one and stays its full time', () => {
  const store = createNoticeStore();
  const first = store.show({ title: 'Zapisano' });
  vi.advanceTimersByTime(4000);
  const second = store.show({ title: 'Zapisano', body: 'Lekcja jest w planie.', tone: 'error' });
  expect(second.id).toBe(first.id + 1);

  store.dismiss(first.id);
  vi.advanceTimersByTime(4999);
  expect(store.get()).toBe(second);
  vi.advanceTimersByTime(1);
  expect(store.get()).toBeNull();
});

test.each([0, 2000])('after %d ms in view, a notice has the rest of its time when the app is back', (seen) => {
  const store = createNoticeStore();
  if (!seen) store.setInView(false);
  store.show({ title: 'Lekcja została zakończona' });
  vi.advanceTimersByTime(seen);
  store.setInView(false);
  vi.advanceTimersByTime(60_000);
  store.setInView(true);
  vi.advanceTimersByTime(4999 - seen);
  expect(store.get()).not.toBeNull();
  vi.advanceTimersByTime(1);
  expect(store.get()).toBeNull();
});

test('tells its listeners of every show, dismissal and expiry', () => {
  const store = createNoticeStore();
  const seen: unknown[] = [];
  const stop = store.subscribe(() => seen.push(store.get()?.title));
  store.show({ title: 'A' });
  store.dismiss();
  store.dismiss();
  store.show({ title: 'B' });
  vi.runAllTimers();
  stop();
  store.show({ title: 'C' });
  expect(seen).toEqual(['A', undefined, 'B', undefined]);
});

test.each([
  [3, 15_000],
  [0, 5000],
  [-2, 5000],
])('a duration scale of %d gives %d ms', (scale, ms) => {
  const store = createNoticeStore();
  store.setDurationScale(scale);
  store.show({ title: 'A' });
  vi.advanceTimersByTime(ms - 1);
  expect(store.get()).not.toBeNull();
  vi.advanceTimersByTime(1);
  expect(store.get()).toBeNull();
});
