// A paused transcription stays paused until somebody resumes it, even if the teacher leaves and returns or the
// connection is lost, which makes the room forget it.

import { storage } from '#/platform/storage/storage';
import { showNotice } from '#/ui/notices';
import type { MediaRoom } from '../media/room';

const KEY = 'pelvan.transcription.paused';
/** Only the latest lessons are remembered. */
const KEPT = 10;

async function pausedLessons(): Promise<string[]> {
  try {
    return JSON.parse((await storage.get(KEY)) ?? '[]') as string[];
  } catch {
    return [];
  }
}

async function store(lessonId: string, paused: boolean) {
  const others = (await pausedLessons()).filter((id) => id !== lessonId);
  await storage.set(KEY, JSON.stringify(paused ? [lessonId, ...others].slice(0, KEPT) : others));
}

/** The latest choice, in case the storage is slow or fails. */
const said = new Map<string, boolean>();

function remember(lessonId: string, paused: boolean) {
  said.set(lessonId, paused);
  store(lessonId, paused).catch(() => {});
}

const NOT_PAUSED = { title: 'Nie udało się wstrzymać transkrypcji', body: 'Lekcja nadal jest transkrybowana.' };
const NOT_RESUMED = { title: 'Nie udało się wznowić transkrypcji', body: 'Nadal jest wstrzymana.' };

/** Pauses or resumes the transcription, and tells the teacher if that failed. */
export async function setPaused(lessonId: string, media: Pick<MediaRoom, 'setAttributes'>, paused: boolean) {
  // Remembered first: if the room can't be told now, it is told after the next connect, and stays paused.
  if (paused) remember(lessonId, true);
  try {
    await media.setAttributes({ transcription: paused ? 'off' : 'on' });
    remember(lessonId, paused);
  } catch {
    showNotice({ ...(paused ? NOT_PAUSED : NOT_RESUMED), tone: 'error' });
  }
}

/** What a teacher's device tells the room each time it connects. */
export async function transcriptionAttributes(lessonId: string, own: Readonly<Record<string, string>>) {
  const isPaused = said.get(lessonId) ?? (await pausedLessons()).includes(lessonId);
  return { transcription: isPaused ? 'off' : (own.transcription ?? 'on') };
}
