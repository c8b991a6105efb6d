// What makes files: the camera, the gallery, other apps and the microphone.

import { cachePath, write } from './disk.ts';
import { show } from './events.ts';
import { pictures } from './memory.ts';
import { asking } from './permissions.ts';
import { SharedObject } from './shared-object.ts';
import { sound } from './sound.ts';

/** A file that a person picks, of so many bytes. */
type Picked = { name: string; type: string; size: number; width?: number; height?: number };

const NOTHING = { canceled: true, assets: null };

type Place = (fileName: string) => string;
const PHOTOS: Place = (fileName) => cachePath('ImagePicker', fileName);
/** Documents stay with the app that has them, and are lent from there. */
const DOCUMENTS: Place = (fileName) =>
  `content://com.android.providers.downloads.documents/document/${encodeURIComponent(fileName)}`;

function store(placeOf: Place, picked: Picked, fileName = `${Math.random()} ${picked.name}`) {
  const { name, type, size, width = 0, height = 0 } = picked;
  const uri = placeOf(fileName);
  write(uri, 'x'.repeat(size));
  pictures.set(uri, JSON.stringify({ width, height }));
  return { uri, name, fileName: name, mimeType: type, size, fileSize: size, width, height, type: type.split('/')[0] };
}
const given = (placeOf: Place, picked: Picked[]) =>
  picked.length > 0 ? { canceled: false, assets: picked.map((one) => store(placeOf, one)) } : NOTHING;

let openPicker: ((picked: Picked[]) => void) | null = null;
/** They lie over the app. */
const pickFrom = (placeOf: Place) => () => {
  show(false);
  return new Promise((resolve) => {
    openPicker = (picked) => resolve(given(placeOf, picked));
  });
};

/** So long the app is back already while what was chosen is still being copied. */
const COPYING_MS = 500;

/** Takes a photo, or picks files, in the app of the system that is open; nothing means going back. */
export function choose(...picked: Picked[]) {
  if (!openPicker) throw new Error('Nothing is open to choose files in');
  setTimeout(openPicker, picked.length > 0 ? COPYING_MS : 0, picked);
  openPicker = null;
  show(true);
}
export const isChoosing = () => openPicker !== null;

/**
 * Takes a photo while the system ends the app behind the camera. Nobody is told of it: an app that is just ended has
 * left no word of what it waits for. The camera has written it where it was told to.
 */
export const photographTooLate = (photo: Picked) => void store(PHOTOS, photo, photo.name);

export const imagePicker = {
  requestCameraPermissionsAsync: asking('CAMERA'),
  launchCameraAsync: pickFrom(PHOTOS),
  launchImageLibraryAsync: pickFrom(PHOTOS),
  getPendingResultAsync: async () => null,
};
export const documentPicker = { getDocumentAsync: pickFrom(DOCUMENTS) };

export const imageManipulator = {
  manipulate: (source: string, { maxWidth = Infinity, maxHeight = Infinity } = {}) => {
    const { width, height } = JSON.parse(pictures.get(source)!);
    const scale = Math.min(1, maxWidth / width, maxHeight / height);
    const size = { width: Math.round(width * scale), height: Math.round(height * scale) };
    const saveAsync = async () => {
      const uri = cachePath('ImageManipulator', `${Math.random()}.jpg`);
      write(uri, 'x'.repeat((size.width * size.height) / 1000));
      return { uri, ...size };
    };
    const image = Object.assign(new SharedObject(), size, { saveAsync });
    return Object.assign(new SharedObject(), { renderAsync: async () => image });
  },
};

let isSilent = false;
/** Another app takes the microphone: what is recorded now holds no sound, and such a file can't be finished. */
export const silence = () => void (isSilent = true);

class AudioRecorder extends SharedObject {
  uri = '';
  startedAt = 0;
  async prepareToRecordAsync() {
    this.uri = cachePath('Audio', `recording-${Math.random()}.m4a`);
    isSilent = false;
  }
  record() {
    this.startedAt = Date.now();
  }
  getStatus() {
    return { isRecording: true, durationMillis: Date.now() - this.startedAt };
  }
  async stop() {
    write(this.uri, 'x'.repeat(isSilent ? 10 : 12_000));
    const status = { canRecord: false, isRecording: false, durationMillis: Date.now() - this.startedAt };
    return isSilent ? status : { ...status, url: this.uri };
  }
}
class AudioPlayer extends SharedObject {
  currentStatus = { playing: false, currentTime: 0, duration: 0, didJustFinish: false };
  tell(changes: object) {
    this.currentStatus = { ...this.currentStatus, ...changes };
    this.emit('playbackStatusUpdate', this.currentStatus);
  }
  replace() {}
  play() {
    this.tell({ playing: true });
  }
  pause() {
    this.tell({ playing: false });
  }
  async seekTo(currentTime: number) {
    this.tell({ currentTime });
  }
}
export const audio = {
  AudioRecorder,
  AudioPlayer,
  requestRecordingPermissionsAsync: asking('RECORD_AUDIO'),
  setAudioModeAsync: async (mode: { shouldRouteThroughEarpiece?: boolean }) =>
    sound.selectAudioOutput(mode.shouldRouteThroughEarpiece ? 'earpiece' : 'speaker'),
};
