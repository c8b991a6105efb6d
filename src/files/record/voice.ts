// A voice recording, from the first press until it is added or discarded.

import { createStore } from '#/api/store';
import { deleteLocalFile } from '#/platform/files/local-files';
import { askForMicrophone, startRecording, type RunningRecording } from '#/platform/media/recorder';

export type VoiceRecording = {
  uri: string;
  /** Whole seconds, at least 1. */
  durationSec: number;
};

export type VoiceState = {
  step: 'idle' | 'recording' | 'review' | 'denied';
  elapsedMs: number;
  /** Can be played in the step "review". */
  recording: VoiceRecording | null;
  failed: boolean;
  /** The microphone is being prepared. */
  starting: boolean;
};

const TICK_MS = 200;

const voiceLimitReached = (elapsedMs: number, { maxVoiceSeconds }: { maxVoiceSeconds: number }): boolean =>
  elapsedMs >= maxVoiceSeconds * 1000;

const throwAway = (recorder: RunningRecording) => recorder.stop().then(deleteLocalFile, () => {});

export function createVoice(limit: { maxVoiceSeconds: number }) {
  const state = createStore<VoiceState>({
    step: 'idle',
    elapsedMs: 0,
    recording: null,
    failed: false,
    starting: false,
  });
  const patch = (changes: Partial<VoiceState>) => state.set((now) => ({ ...now, ...changes }));
  let isOpen = true;
  let running: RunningRecording | null = null;
  let ticking: ReturnType<typeof setInterval> | undefined;

  /** Ends the running recording. If several callers stop it, only the first one gets it. */
  const take = (): RunningRecording | null => {
    const taken = running;
    running = null;
    clearInterval(ticking);
    return taken;
  };
  const forget = () => {
    deleteLocalFile(state.get().recording?.uri);
    patch({ recording: null });
  };

  async function stop(): Promise<void> {
    const { elapsedMs } = state.get();
    const recorder = take();
    if (!recorder) return;
    const uri = await recorder.stop().catch(() => null);
    if (!isOpen) deleteLocalFile(uri);
    else if (!uri) patch({ step: 'idle', failed: true });
    else patch({ step: 'review', recording: { uri, durationSec: Math.max(1, Math.round(elapsedMs / 1000)) } });
  }

  const tick = () => {
    patch({ elapsedMs: running?.elapsedMs() ?? 0 });
    if (voiceLimitReached(state.get().elapsedMs, limit)) void stop();
  };

  async function start(): Promise<void> {
    if (state.get().starting || running) return;
    forget();
    patch({ step: 'idle', failed: false, starting: true });
    try {
      if (!(await askForMicrophone())) {
        patch({ step: 'denied' });
        return;
      }
      // The person may have left while the microphone was being prepared.
      if (!isOpen) return;
      const recorder = await startRecording();
      if (!isOpen) {
        await throwAway(recorder);
        return;
      }
      running = recorder;
      ticking = setInterval(tick, TICK_MS);
      patch({ step: 'recording', elapsedMs: 0 });
    } catch {
      patch({ step: 'idle', failed: true });
    } finally {
      patch({ starting: false });
    }
  }

  /** Hands the recording over: its file now belongs to the caller. */
  const give = (): VoiceRecording | null => {
    const { recording } = state.get();
    patch({ recording: null });
    return recording;
  };

  /** Takes it back from a caller that could not use it. */
  const keep = (recording: VoiceRecording) => {
    if (isOpen) patch({ recording });
    else deleteLocalFile(recording.uri);
  };

  /** Call this when the recorder appears, and the function it returns when it closes: that deletes what is left. */
  const open = () => {
    isOpen = true;
    return () => {
      isOpen = false;
      forget();
      const recorder = take();
      if (recorder) void throwAway(recorder);
    };
  };

  return { state, start, stop, give, keep, open };
}
