import { checkStudentFile, totalsOf, type StudentFilePolicy } from './policy';
import type { FileRejection } from './rejections';

type Sized = { name: string; size: number };

/** Which files of a batch may join those that are there. One that is there already is passed over without a word. */
export function selectStudentFiles<T extends Sized>(
  present: readonly Sized[],
  added: readonly T[],
  policy?: StudentFilePolicy,
  options?: { skipImageSize?: boolean },
): { accepted: T[]; rejected: FileRejection[] } {
  const accepted: T[] = [];
  const rejected: FileRejection[] = [];
  for (const file of added) {
    const all = [...present, ...accepted];
    if (all.some(({ name, size }) => name === file.name && size === file.size)) continue;
    const reason = checkStudentFile(file, totalsOf(all), policy, options);
    if (reason) rejected.push({ name: file.name, reason });
    else accepted.push(file);
  }
  return { accepted, rejected };
}
