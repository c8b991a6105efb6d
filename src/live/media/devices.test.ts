import type { Room } from 'livekit-client';
import { expect, test, vi } from 'vitest';
import { DEFAULT_CHOICES } from '../lobby/choices';
import { createDevices, AUDIO_MODES, settingsFor } from './devices';

vi.mock('#/platform/media/media-room', () => ({ roomSettings: {} }));
vi.mock('#/platform/storage/secret', () => ({}));

/** Somebody in a room whose microphone and camera exist, and are on or off. */
function enter(isOn: boolean) {
  const restartTrack = vi.fn(async () => {});
  const device = { isMuted: !isOn, audioTrack: { restartTrack }, videoTrack: { restartTrack } };
  const me = {
    isMicrophoneEnabled: isOn,
    getTrackPublication: () => device,
    setMicrophoneEnabled: vi.fn(async () => {}),
  };
  const room = { on: vi.fn(), localParticipant: me, options: settingsFor('conversation') } as unknown as Room;
  return { devices: createDevices(room, DEFAULT_CHOICES), restartTrack, me };
}

test('another sound is heard at once, but never switches a muted microphone on', async () => {
  const live = enter(true);
  live.devices.applyAudioMode('hifi');
  expect(live.restartTrack).toHaveBeenCalledWith(AUDIO_MODES.hifi.capture);

  const muted = enter(false);
  muted.devices.applyAudioMode('hifi');
  expect(muted.me.setMicrophoneEnabled).not.toHaveBeenCalled();
  expect(muted.restartTrack).not.toHaveBeenCalled();
  await muted.devices.setMicrophone(true);
  expect(muted.restartTrack).toHaveBeenCalledWith(AUDIO_MODES.hifi.capture);
});

test('turning the camera keeps its size, and leaves one that is off alone', async () => {
  const on = enter(true);
  await on.devices.flipCamera();
  expect(on.restartTrack).toHaveBeenCalledWith({
    facingMode: 'environment',
    resolution: expect.objectContaining({ width: 960, height: 540 }),
  });
  const off = enter(false);
  await off.devices.flipCamera();
  expect(off.restartTrack).not.toHaveBeenCalled();
});
