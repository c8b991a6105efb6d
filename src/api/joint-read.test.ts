/*
 * Plays writes and events against fake timers and records at which millisecond a postponed read
 * runs. Holds live in the module, so every test runs the clock far enough for its own to end.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { holdReads, readJointly } from './joint-read';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

// The last columns are event times and read times. In the third row the event at 100 sets the
// limit to 2100; the reply at 5000 asks again and is served 300 later.
test.each<[string, { takes: number; fails?: boolean }, number[], number[]]>([
  ['its event and its reply share one read', { takes: 400 }, [300], [700]],
  ['an event after the reply joins in', { takes: 400 }, [600], [700]],
  ['a slow write holds nothing back for longer than two seconds', { takes: 5000 }, [100, 200], [2100, 5300]],
  ['what waited for a write that fails is read at once', { takes: 400, fails: true }, [300], [400]],
])('%s', async (_, { takes, fails = false }, events, expected) => {
  const start = Date.now();
  const reads: number[] = [];
  const read = () => readJointly('conversations', () => reads.push(Date.now() - start));
  const write = new Promise<void>((done, fail) => void setTimeout(fails ? fail : done, takes));
  void holdReads('conversations', write).then(read, () => {});
  for (const at of events) setTimeout(read, at);

  const other = vi.fn();
  readJointly('inbox', other);
  expect(other).toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(reads).toEqual(expected);
  read();
  expect(reads.at(-1)).toBe(10_000);
});

// The reply at 300 sets the limit to 2300. Each next write starts 150 after a reply, before the
// 300 run out, so only the limit releases the read; the reply at 2550 brings the one at 2850.
test('messages that follow each other closely are read together, but not later than that', async () => {
  const start = Date.now();
  const reads: number[] = [];
  const read = () => readJointly('conversations', () => reads.push(Date.now() - start));
  for (const at of [0, 450, 900, 1350, 1800, 2250])
    setTimeout(() => void holdReads('conversations', new Promise((done) => setTimeout(done, 300))).then(read), at);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(reads).toEqual([2300, 2850]);
});
