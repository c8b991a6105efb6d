import { MediaDeviceFailure } from 'livekit-client';

export type Device = 'microphone' | 'camera';

const TEXTS: Record<Device, Record<'denied' | 'missing' | 'other', string>> = {
  microphone: {
    denied: 'Aplikacja nie ma zgody na mikrofon. Inni Cię nie słyszą.',
    missing: 'Nie znaleziono mikrofonu. Inni Cię nie słyszą.',
    other: 'Nie udało się włączyć mikrofonu. Może używa go inna aplikacja.',
  },
  camera: {
    denied: 'Aplikacja nie ma zgody na kamerę. Inni Cię nie widzą.',
    missing: 'Nie znaleziono kamery. Inni Cię nie widzą.',
    other: 'Nie udało się włączyć kamery. Może używa jej inna aplikacja.',
  },
};

/** Why a device could not be switched on. */
export function deviceProblem(device: Device, failure: unknown): string {
  const reason = MediaDeviceFailure.getFailure(failure);
  // Phones have a name of their own for a refusal, which the SDK doesn't know.
  const isRefused = (failure as { name?: string } | null)?.name === 'SecurityError';
  if (isRefused || reason === MediaDeviceFailure.PermissionDenied) return TEXTS[device].denied;
  return reason === MediaDeviceFailure.NotFound ? TEXTS[device].missing : TEXTS[device].other;
}
