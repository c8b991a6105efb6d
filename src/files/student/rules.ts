// Which files a student may add to homework and to the daily report. The file's extension decides, not its type.

import { MAX_FILE_BYTES, MAX_IMAGE_BYTES, storedExtension } from '../mime';
import { isFileBusy, type QueuedFile } from '../upload';

export type StudentFilePolicy = {
  maxFiles: number;
  maxImageBytes: number;
  maxFileBytes: number;
  /** Of all files together. */
  maxTotalBytes: number;
  maxVoiceSeconds: number;
  imageExtensions: readonly string[];
  otherExtensions: readonly string[];
};

export const DEFAULT_STUDENT_FILE_POLICY: StudentFilePolicy = {
  maxFiles: 10,
  maxImageBytes: MAX_IMAGE_BYTES,
  maxFileBytes: MAX_FILE_BYTES,
  maxTotalBytes: 52_428_800,
  maxVoiceSeconds: 120,
  imageExtensions: ['jpg', 'jpeg', 'png', 'webp', 'heic', 'heif'],
  otherExtensions: ['pdf', 'docx', 'xlsx', 'pptx', 'odt', 'ods', 'odp', 'txt', 'mp3', 'm4a'],
};

export type StudentFileKind = 'IMAGE' | 'AUDIO' | 'DOCUMENT';

export function studentFileKind(name: string, policy = DEFAULT_STUDENT_FILE_POLICY): StudentFileKind {
  const extension = storedExtension(name);
  if (policy.imageExtensions.includes(extension)) return 'IMAGE';
  return extension === 'mp3' || extension === 'm4a' ? 'AUDIO' : 'DOCUMENT';
}

export type RejectionReason = 'type' | 'empty' | 'size' | 'count' | 'total';

export type FileRejection = { name: string; reason: RejectionReason };

type Sized = { name: string; size: number };
type Totals = { count: number; totalBytes: number };

export const totalsOf = (files: readonly { size: number }[]): Totals => ({
  count: files.length,
  totalBytes: files.reduce((sum, { size }) => sum + size, 0),
});

/** Why a file can't be added; null if it can. A picture's size only counts once it has been made smaller. */
export function checkStudentFile(
  { name, size }: Sized,
  { count, totalBytes }: Totals,
  policy = DEFAULT_STUDENT_FILE_POLICY,
  { skipImageSize = false } = {},
): RejectionReason | null {
  const isImage = studentFileKind(name, policy) === 'IMAGE';
  if (!isImage && !policy.otherExtensions.includes(storedExtension(name))) return 'type';
  if (!(skipImageSize && isImage)) {
    if (!(size > 0)) return 'empty';
    if (size > (isImage ? policy.maxImageBytes : policy.maxFileBytes)) return 'size';
  }
  if (count >= policy.maxFiles) return 'count';
  return totalBytes + size > policy.maxTotalBytes ? 'total' : null;
}

/** Sorts out which files can be added. Duplicates are skipped silently. */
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

/** One file of a form. */
export type StudentFileItem = QueuedFile & {
  kind: StudentFileKind;
  /** Known once the file is uploaded. The form hands in these ids. */
  attachmentId?: string;
  /** Only for voice recordings. */
  durationSec?: number;
};

/** What a form checks before it is sent. */
type StudentFileSummary = {
  count: number;
  busy: boolean;
  failed: boolean;
  /** Nothing is being uploaded, and nothing has failed. */
  ready: boolean;
  attachmentIds: string[];
  totalBytes: number;
};

/** `more` means that another file is still being recorded or copied. */
export function summarizeFiles(items: readonly StudentFileItem[], more = false): StudentFileSummary {
  const busy = more || items.some(isFileBusy);
  const failed = items.some(({ status }) => status === 'error');
  const attachmentIds = items.flatMap(({ status, attachmentId }) =>
    status === 'done' && attachmentId ? [attachmentId] : [],
  );
  return { ...totalsOf(items), busy, failed, ready: !busy && !failed, attachmentIds };
}
