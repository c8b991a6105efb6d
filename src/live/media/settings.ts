import {
  AudioPresets,
  setLogLevel,
  VideoPresets,
  type AudioCaptureOptions,
  type RoomOptions,
  type TrackPublishOptions,
} from 'livekit-client';
import { roomSettings } from '#/platform/media/media-room';
import type { AudioMode } from '../lobby/choices';

// Its messages name rooms and the people in them.
setLogLevel('silent');

type Sound = { capture: AudioCaptureOptions; publish: TrackPublishOptions };

const cleaning = (on: boolean) => ({ echoCancellation: on, noiseSuppression: on, autoGainControl: on });

/** What cleans a voice would cut into music. */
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
