// A transcription that was paused stays so until somebody resumes it: also when the teacher comes again, and after a lost
// connection, with which the room forgets what it was told.

import { storage } from '#/platform/storage/storage';
import { showNotice } from '#/ui/notices';
import type { MediaRoom } from '../media/room';

const KEY = 'pelvan.transcription.paused';
/** Old lessons make room for new ones. */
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

/** What was said last, in case the storage is late or fails. */
const said = new Map<string, boolean>();

function remember(lessonId: string, paused: boolean) {
  said.set(lessonId, paused);
  store(lessonId, paused).catch(() => {});
}

const NOT_PAUSED = { title: 'Nie udało się wstrzymać transkrypcji', body: 'Lekcja nadal jest transkrybowana.' };
const NOT_RESUMED = { title: 'Nie udało się wznowić transkrypcji', body: 'Nadal jest wstrzymana.' };

/** A teacher pauses or resumes the transcription, and hears of it when the room does not. */
export async function setPaused(lessonId: string, media: Pick<MediaRoom, 'setAttributes'>, paused: boolean) {
  // What the room misses now it is told when the connection is back. Nobody is written down again by surprise.
  if (paused) remember(lessonId, true);
  try {
    await media.setAttributes({ transcription: paused ? 'off' : 'on' });
    remember(lessonId, paused);
  } catch {
    showNotice({ ...(paused ? NOT_PAUSED : NOT_RESUMED), tone: 'error' });
  }
}

/** What a teacher's device tells the room whenever it connects. */
export async function transcriptionAttributes(lessonId: string, own: Readonly<Record<string, string>>) {
  const isPaused = said.get(lessonId) ?? (await pausedLessons()).includes(lessonId);
  return { transcription: isPaused ? 'off' : (own.transcription ?? 'on') };
}
