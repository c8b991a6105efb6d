import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { deleteLocalFile } from '#/platform/files/local-files';
import { askForMicrophone, startRecording } from '#/platform/media/recorder';
import { createVoice } from './voice';

vi.mock('#/platform/files/local-files');
vi.mock('#/platform/media/recorder');

let recorded = 0;
const stop = vi.fn<() => Promise<string | null>>();

beforeEach(() => {
  vi.resetAllMocks();
  vi.useFakeTimers();
  recorded = 0;
  vi.mocked(askForMicrophone).mockResolvedValue(true);
  vi.mocked(startRecording).mockImplementation(async () => {
    const startedAt = Date.now();
    return { elapsedMs: () => Date.now() - startedAt, stop };
  });
  stop.mockImplementation(async () => `file:///${++recorded}.m4a`);
});
afterEach(() => vi.useRealTimers());

const deleted = () => vi.mocked(deleteLocalFile).mock.calls.flatMap(([uri]) => uri ?? []);

test('records until the limit, and deletes what is recorded anew', async () => {
  const voice = createVoice({ maxVoiceSeconds: 3 });
  await voice.start();
  expect(voice.state.get()).toMatchObject({ step: 'recording', starting: false });
  await vi.advanceTimersByTimeAsync(3200);
  expect(voice.state.get()).toMatchObject({
    step: 'review',
    recording: { uri: 'file:///1.m4a', durationSec: 3 },
  });

  await voice.start();
  expect(deleted()).toEqual(['file:///1.m4a']);
  await Promise.all([voice.stop(), voice.stop()]);
  expect(stop).toHaveBeenCalledTimes(2);
  expect(voice.give()).toEqual({ uri: 'file:///2.m4a', durationSec: 1 });
  voice.open()();
  expect(deleted()).toEqual(['file:///1.m4a']);
});

test('whoever leaves while the microphone is prepared is not recorded', async () => {
  const voice = createVoice({ maxVoiceSeconds: 3 });
  const leave = voice.open();
  const ready = Promise.withResolvers<Awaited<ReturnType<typeof startRecording>>>();
  vi.mocked(startRecording).mockReturnValueOnce(ready.promise);
  const started = voice.start();
  await vi.advanceTimersByTimeAsync(0);
  leave();
  ready.resolve({ elapsedMs: () => 0, stop });
  await started;
  expect([stop.mock.calls.length, deleted()]).toEqual([1, ['file:///1.m4a']]);
  expect(voice.state.get().step).toBe('idle');
});

test('leaving ends and deletes what is being recorded', async () => {
  const voice = createVoice({ maxVoiceSeconds: 3 });
  const leave = voice.open();
  await voice.start();
  leave();
  await vi.advanceTimersByTimeAsync(10_000);
  expect([stop.mock.calls.length, deleted()]).toEqual([1, ['file:///1.m4a']]);
});

test.each([
  ['a refused microphone', () => vi.mocked(askForMicrophone).mockResolvedValueOnce(false), 'denied', false],
  [
    'a microphone that is taken',
    () => vi.mocked(startRecording).mockRejectedValueOnce(new Error('busy')),
    'idle',
    true,
  ],
  ['a recording without a file', () => stop.mockResolvedValueOnce(null), 'idle', true],
])('%s', async (_, happens, step, failed) => {
  happens();
  const voice = createVoice({ maxVoiceSeconds: 3 });
  await voice.start();
  await voice.stop();
  expect(voice.state.get()).toMatchObject({ step, failed, starting: false });
});
