// A transcription that was paused stays so until somebody resumes it: also when the teacher comes again, and after a lost
// connection, with which the room forgets what it was told.
import { storage } from '../../platform/storage/storage';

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

export function rememberPause(lessonId: string, paused: boolean): void {
  said.set(lessonId, paused);
  store(lessonId, paused).catch(() => {});
}

/** What a teacher's device tells the room whenever it connects. */
export async function transcriptionAttributes(lessonId: string, own: Readonly<Record<string, string>>) {
  const isPaused = said.get(lessonId) ?? (await pausedLessons()).includes(lessonId);
  return { transcription: isPaused ? 'off' : (own.transcription ?? 'on') };
}
