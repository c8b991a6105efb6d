// The package's `setAudioModeAsync` is left alone: on Android it does nothing for a recording, but moves the sound of
// the whole phone, and with it that of a call, to the loudspeaker.

import { AudioModule, RecordingPresets, requestRecordingPermissionsAsync } from 'expo-audio';
import { deleteLocalFile } from '../files/local-files';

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
        // What can't be finished fails without an error: only the address is missing from the reply.
        const { url } = (await recorder.stop()) as unknown as { url?: string };
        if (!url) deleteLocalFile(recorder.uri);
        return url ?? null;
      } finally {
        recorder.release();
      }
    },
  };
}
