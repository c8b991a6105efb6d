// A call needs tools that browsers have and phones lack. They are heavy: load this with the call, not with the app.

import { AndroidAudioTypePresets, AudioSession, registerGlobals } from '@livekit/react-native';
import type { Room, RoomOptions } from 'livekit-client';
import { askForMicrophone } from './recorder';

registerGlobals();

/** What a room needs on this platform beside the app's own settings. */
export const roomSettings: RoomOptions = {};

type Sound = {
  /** The person wants to be heard from the start. */
  audioEnabled: boolean;
  speaker: boolean;
};

async function takeSound({ audioEnabled, speaker }: Sound): Promise<void> {
  // The notification of a call that connects may only name what is permitted by then.
  if (audioEnabled) await askForMicrophone().catch(() => {});
  await AudioSession.configureAudio({
    android: {
      preferredOutputList: ['bluetooth', 'headset', speaker ? 'speaker' : 'earpiece'],
      audioTypeOptions: AndroidAudioTypePresets.communication,
    },
  });
  await AudioSession.startAudioSession();
  await AudioSession.setDefaultRemoteAudioTrackVolume(1);
}

let lastStart: Promise<unknown> = Promise.resolve();

/** Takes the phone's sound for a call. Headphones that are connected come before the choice. */
export function startSound(sound: Sound): Promise<void> {
  const start = takeSound(sound);
  lastStart = start.catch(() => {});
  return start;
}

/** A call may end while the phone still asks whether it may hear. */
export const stopSound = (): Promise<void> => lastStart.then(() => AudioSession.stopAudioSession());

const LOUD = /speaker/i;
const QUIET = /earpiece|headset|bluetooth|wired/i;

/** Leaves the sound where it is on a phone that has no other place for it. */
export async function switchSpeaker(on: boolean): Promise<void> {
  const output = (await AudioSession.getAudioOutputs()).find((name) => (on ? LOUD : QUIET).test(name));
  if (output) await AudioSession.selectAudioOutput(output);
}

/** Makes the others heard; a phone does so by itself. */
export const playOthers = (_room: Room): void => {};
