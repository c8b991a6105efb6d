// How sizes, durations, types and names of files are written.

import { twoDigits } from '#/ui/dates';
import { fileExtension } from './mime';

const UNITS = ['B', 'KB', 'MB', 'GB', 'TB'];
const LAST = UNITS.length - 1;

const decimalsOf = (value: number, unit: number) => (unit === 0 || value >= 100 ? 0 : value < 10 ? 2 : 1);

const round = (value: number, decimals: number) => Math.round(value * 10 ** decimals) / 10 ** decimals;

/** 1,5 MB */
export function formatBytes(bytes: number): string {
  let value = Number.isFinite(bytes) && bytes > 0 ? bytes : 0;
  let unit = 0;
  while (value >= 1024 && unit < LAST) {
    value /= 1024;
    unit++;
  }
  value = round(value, decimalsOf(value, unit));
  if (value >= 1024 && unit < LAST) {
    value /= 1024;
    unit++;
    value = round(value, decimalsOf(value, unit));
  }
  return `${String(value).replace('.', ',')} ${UNITS[unit]}`;
}

const MAX_KEPT_EXTENSION = 8;
/** Letters that stay readable before the extension. */
const KEPT_BEFORE = 5;

/** Shortens a long name in the middle, so that its start and its extension stay readable. */
export function middleEllipsis(text: string, max: number): string {
  const letters = Array.from(text);
  if (max < 1) return '';
  if (letters.length <= max) return text;
  if (max < 3) return `${letters.slice(0, max - 1).join('')}…`;
  const { length } = Array.from(fileExtension(text));
  const extension = length > 0 && length <= MAX_KEPT_EXTENSION ? length + 1 : 0;
  const wanted = Math.min(extension + KEPT_BEFORE, Math.floor((max - 1) / 2));
  const tail = Math.max(wanted, Math.min(extension, max - 2));
  return `${letters.slice(0, max - 1 - tail).join('')}…${letters.slice(letters.length - tail).join('')}`;
}

const LABELS = new Map([
  ['application/pdf', 'PDF'],
  ['application/zip', 'ZIP'],
  ['text/plain', 'TXT'],
  ['text/csv', 'CSV'],
  ['text/markdown', 'MD'],
  ['audio/mpeg', 'MP3'],
  ['audio/m4a', 'M4A'],
  ['video/mp4', 'MP4'],
  ['image/jpeg', 'JPG'],
  ['image/png', 'PNG'],
  ['image/heic', 'HEIC'],
  ['image/heif', 'HEIF'],
]);

/** A file's type in a few letters. */
export function fileTypeLabel(fileName: string, contentType?: string | null): string {
  const extension = fileExtension(fileName);
  if (/^[a-z0-9]{1,5}$/.test(extension)) return extension.toUpperCase();
  const [type = ''] = (contentType ?? '').split(';');
  return LABELS.get(type.trim().toLowerCase()) ?? 'Plik';
}

/** 1:05 */
export function formatDuration(seconds: number): string {
  const whole = Number.isFinite(seconds) ? Math.max(0, Math.floor(seconds)) : 0;
  return `${Math.floor(whole / 60)}:${twoDigits(whole % 60)}`;
}
