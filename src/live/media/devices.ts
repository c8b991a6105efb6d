// The person's own camera, microphone and loudspeaker during a call, and their settings.

import {
  ConnectionState,
  RoomEvent,
  Track,
  MediaDeviceFailure,
  AudioPresets,
  setLogLevel,
  VideoPresets,
  type Room,
  type AudioCaptureOptions,
  type RoomOptions,
  type TrackPublishOptions,
} from 'livekit-client';
import { createStore } from '#/api/store';
import { switchSpeaker, roomSettings } from '#/platform/media/media-room';
import { announce } from '#/platform/reading/announce';
import type { AudioMode, RoomChoices } from '../lobby/choices';

// The SDK would log the names of rooms and people.
setLogLevel('silent');

type Sound = { capture: AudioCaptureOptions; publish: TrackPublishOptions };

const cleaning = (on: boolean) => ({ echoCancellation: on, noiseSuppression: on, autoGainControl: on });

/** What removes noise from speech would spoil music. */
export const AUDIO_MODES: Record<AudioMode, Sound> = {
  conversation: { capture: cleaning(true), publish: { dtx: false, red: true, audioPreset: AudioPresets.music } },
  hifi: { capture: cleaning(false), publish: { dtx: false, red: true, audioPreset: AudioPresets.musicHighQuality } },
};

export const settingsFor = (mode: AudioMode): RoomOptions => ({
  ...roomSettings,
  adaptiveStream: true,
  dynacast: true,
  audioCaptureDefaults: AUDIO_MODES[mode].capture,
  videoCaptureDefaults: { resolution: VideoPresets.h540.resolution, facingMode: 'user' },
  publishDefaults: {
    ...AUDIO_MODES[mode].publish,
    videoEncoding: { maxBitrate: 700_000, maxFramerate: 24 },
    screenShareEncoding: { maxBitrate: 1_500_000, maxFramerate: 8 },
  },
});

type Device = 'microphone' | 'camera';

const TEXTS: Record<Device, Record<'denied' | 'missing' | 'other', string>> = {
  microphone: {
    denied: 'Aplikacja nie ma dostępu do mikrofonu. Inni Cię nie słyszą.',
    missing: 'Nie znaleziono mikrofonu. Inni Cię nie słyszą.',
    other: 'Nie udało się włączyć mikrofonu. Może używa go inna aplikacja.',
  },
  camera: {
    denied: 'Aplikacja nie ma dostępu do kamery. Inni Cię nie widzą.',
    missing: 'Nie znaleziono kamery. Inni Cię nie widzą.',
    other: 'Nie udało się włączyć kamery. Może używa jej inna aplikacja.',
  },
};

/** Says why a device could not be switched on. */
function deviceProblem(device: Device, failure: unknown): string {
  const reason = MediaDeviceFailure.getFailure(failure);
  // Phones report a refusal under a name that the SDK doesn't know.
  const isRefused = (failure as { name?: string } | null)?.name === 'SecurityError';
  if (isRefused || reason === MediaDeviceFailure.PermissionDenied) return TEXTS[device].denied;
  return reason === MediaDeviceFailure.NotFound ? TEXTS[device].missing : TEXTS[device].other;
}

type DeviceState = {
  speaker: boolean;
  audioMode: AudioMode;
  /** The front camera is in use. */
  facesUser: boolean;
  problems: Partial<Record<Device, string>>;
};

const isReconnecting = ({ state }: Room) =>
  state === ConnectionState.Reconnecting || state === ConnectionState.SignalReconnecting;

export function createDevices(room: Room, { speaker, audioMode }: RoomChoices) {
  const state = createStore<DeviceState>({ speaker, audioMode, facesUser: true, problems: {} });
  const change = (changes: Partial<DeviceState>) => state.set((now) => ({ ...now, ...changes }));
  const me = room.localParticipant;
  /** The mode that the microphone's track was opened with. */
  let runningMode = audioMode;

  /** The latest request for each device. */
  const wishes = new Map<Device, () => Promise<unknown>>();
  const wanted = new Set<Device>();

  async function attempt(device: Device, work: () => Promise<unknown>) {
    wishes.set(device, work);
    const say = (text?: string) => change({ problems: { ...state.get().problems, [device]: text } });
    try {
      await work();
      say();
    } catch (failure) {
      if (!isReconnecting(room)) {
        const problem = deviceProblem(device, failure);
        // The same words as before change nothing on screen, so nothing else would say them.
        if (problem === state.get().problems[device]) announce(problem);
        return say(problem);
      }
      // The request was lost with the connection, so it is repeated after the reconnect.
      room.once(RoomEvent.Reconnected, () => {
        if (wishes.get(device) === work) void attempt(device, work);
      });
    }
  }

  /** The SDK uses new settings only when it opens a track, so a running one is restarted. */
  async function applyMode() {
    const track = me.getTrackPublication(Track.Source.Microphone)?.audioTrack;
    const { audioMode: mode } = state.get();
    if (!track || mode === runningMode) return;
    runningMode = mode;
    await track.restartTrack(AUDIO_MODES[mode].capture);
  }

  const want = (device: Device, on: boolean, work: () => Promise<unknown>) => {
    if (on) wanted.add(device);
    else wanted.delete(device);
    return attempt(device, work);
  };

  const setMicrophone = (on: boolean) =>
    want('microphone', on, async () => {
      const { capture, publish } = AUDIO_MODES[state.get().audioMode];
      const isNew = !me.getTrackPublication(Track.Source.Microphone);
      await me.setMicrophoneEnabled(on, capture, publish);
      if (on && isNew) runningMode = state.get().audioMode;
      else if (on) await applyMode();
    });

  const setCamera = (on: boolean) => want('camera', on, () => me.setCameraEnabled(on));

  // A device that was taken away during the call is muted by the SDK. To ask for it again gets it back, or says why not.
  room.on(RoomEvent.TrackMuted, ({ source, track }, { isLocal }) => {
    if (!isLocal || track?.mediaStreamTrack.readyState !== 'ended') return;
    if (source === Track.Source.Microphone && wanted.has('microphone')) void setMicrophone(true);
    if (source === Track.Source.Camera && wanted.has('camera')) void setCamera(true);
  });

  return {
    state,
    setMicrophone,
    setCamera,
    /** Hides the message about a device. */
    dismissProblem: (device: Device) => change({ problems: { ...state.get().problems, [device]: undefined } }),
    /** Takes effect at once, or once a muted microphone is switched on again. */
    applyAudioMode: (mode: AudioMode) => {
      change({ audioMode: mode });
      if (me.isMicrophoneEnabled) void applyMode().catch(() => {});
    },
    toggleSpeaker: () => {
      const on = !state.get().speaker;
      change({ speaker: on });
      void switchSpeaker(on).catch(() => {});
    },
    flipCamera: async () => {
      const camera = me.getTrackPublication(Track.Source.Camera);
      // The SDK would switch on a camera that is off.
      if (!camera?.videoTrack || camera.isMuted) return;
      const facesUser = !state.get().facesUser;
      try {
        // The SDK drops all settings that aren't passed again.
        const settings = room.options.videoCaptureDefaults;
        await camera.videoTrack.restartTrack({ ...settings, facingMode: facesUser ? 'user' : 'environment' });
        change({ facesUser });
      } catch {
        // A phone with a single camera keeps using it.
      }
    },
  };
}
