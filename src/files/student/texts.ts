// What a form says about its files.

import { formatDuration, formatBytes } from '../texts';
import { percentOf } from '../upload';
import {
  DEFAULT_STUDENT_FILE_POLICY,
  studentFileKind,
  type FileRejection,
  type StudentFileItem,
  type RejectionReason,
} from './rules';

/** Shown below a file's name. */
export function fileMeta(item: StudentFileItem): string {
  const { status, failure, kind, durationSec = 0, size } = item;
  if (status === 'error') return failure?.message ?? 'Nie udało się wysłać.';
  if (status === 'preparing') return 'Przygotowuję…';
  if (status === 'uploading') return `Wysyłam ${percentOf(item)}%`;
  const length = kind === 'AUDIO' && durationSec > 0 ? `${formatDuration(durationSec)} · ` : '';
  return length + formatBytes(size);
}

/** Why a file was not accepted. */
export function rejectionMessage(reason: RejectionReason, name: string, policy = DEFAULT_STUDENT_FILE_POLICY): string {
  const { maxFiles, maxImageBytes, maxFileBytes, maxTotalBytes } = policy;
  const limit = studentFileKind(name, policy) === 'IMAGE' ? maxImageBytes : maxFileBytes;
  const texts: Record<RejectionReason, string> = {
    type: 'ten typ pliku nie jest obsługiwany.',
    empty: 'plik jest pusty.',
    size: `za duży plik. Limit to ${formatBytes(limit)}.`,
    count: `możesz dodać najwyżej ${maxFiles} plików.`,
    total: `razem pliki nie mogą przekroczyć ${formatBytes(maxTotalBytes)}.`,
  };
  return `${name}: ${texts[reason]}`;
}

/** One line for all files that were picked together; null if all were accepted. */
export function rejectionsNotice(
  [first, ...others]: readonly FileRejection[],
  policy = DEFAULT_STUDENT_FILE_POLICY,
): string | null {
  if (!first) return null;
  const text = rejectionMessage(first.reason, first.name, policy);
  return others.length > 0 ? `${text} Pominięto jeszcze ${others.length}.` : text;
}
