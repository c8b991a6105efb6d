import { AudioModule, RecordingPresets, requestRecordingPermissionsAsync, setAudioModeAsync } from 'expo-audio';

export type RunningRecording = {
  elapsedMs: () => number;
  /** Gives the address of the recorded file. */
  stop: () => Promise<string | null>;
};

/** A voice needs one channel, and half the room of two. */
const VOICE = { ...RecordingPresets.HIGH_QUALITY, numberOfChannels: 1, bitRate: 96_000 };

export const canRecord = true;

export const askForMicrophone = async (): Promise<boolean> => (await requestRecordingPermissionsAsync()).granted;

export async function startRecording(): Promise<RunningRecording> {
  await setAudioModeAsync({ allowsRecording: true, playsInSilentMode: true });
  const recorder = new AudioModule.AudioRecorder(VOICE);
  try {
    await recorder.prepareToRecordAsync(VOICE);
    recorder.record();
  } catch (failure) {
    recorder.release();
    throw failure;
  }
  return {
    elapsedMs: () => recorder.getStatus().durationMillis,
    async stop() {
      try {
        await recorder.stop();
        return recorder.uri;
      } finally {
        recorder.release();
      }
    },
  };
}

/** Gives the loudspeaker back to what is played. Never fails. */
export const endRecordingMode = (): Promise<void> =>
  setAudioModeAsync({ allowsRecording: false, playsInSilentMode: true }).catch(() => {});
