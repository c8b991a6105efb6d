// Why a file was not taken, in words.

import { formatBytes } from '../size';
import { DEFAULT_STUDENT_FILE_POLICY, studentFileKind, type RejectionReason } from './policy';

export type FileRejection = { name: string; reason: RejectionReason };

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

/** One line for all files of a pick; null when all were taken. */
export function rejectionsNotice(
  [first, ...others]: readonly FileRejection[],
  policy = DEFAULT_STUDENT_FILE_POLICY,
): string | null {
  if (!first) return null;
  const text = rejectionMessage(first.reason, first.name, policy);
  return others.length > 0 ? `${text} Pominięto jeszcze ${others.length}.` : text;
}
