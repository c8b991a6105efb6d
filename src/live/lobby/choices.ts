import { secureStorage } from '#/platform/storage/secret';

export type AudioMode = 'conversation' | 'hifi';

/** How a person wants to enter the room. */
export type RoomChoices = {
  audioEnabled: boolean;
  videoEnabled: boolean;
  audioMode: AudioMode;
  /** The loudspeaker, not the earpiece. */
  speaker: boolean;
};

export const DEFAULT_CHOICES: RoomChoices = {
  audioEnabled: true,
  videoEnabled: false,
  audioMode: 'conversation',
  speaker: true,
};

export const AUDIO_MODE_ITEMS = [
  { id: 'conversation', label: 'Rozmowa' },
  { id: 'hifi', label: 'Wysoka wierność' },
] as const satisfies { id: AudioMode; label: string }[];

const KEY = 'pelvan.room.prefs';

const isMode = (mode: unknown): mode is AudioMode => AUDIO_MODE_ITEMS.some(({ id }) => id === mode);

/** The last choices on this device. Never fails. */
export async function loadChoices(): Promise<RoomChoices> {
  try {
    const stored = JSON.parse((await secureStorage.get(KEY)) ?? '{}') as Partial<RoomChoices> | null;
    const choices = { ...DEFAULT_CHOICES, ...stored };
    return { ...choices, audioMode: isMode(choices.audioMode) ? choices.audioMode : DEFAULT_CHOICES.audioMode };
  } catch {
    return DEFAULT_CHOICES;
  }
}

export const saveChoices = (choices: RoomChoices): Promise<void> =>
  secureStorage.set(KEY, JSON.stringify(choices)).catch(() => {});

/** The next person on this device must not start with the camera on. */
export const forgetChoices = (): Promise<void> => secureStorage.remove(KEY);
