import { fileExtension } from './names/extension';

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
