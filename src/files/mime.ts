// Works out a file's type from its declared type and its extension, and whether the service accepts it.

import { safeFileName } from '#/platform/files/file-name';

const IMAGE_MIME_TYPES: readonly string[] = [
  'image/jpeg',
  'image/png',
  'image/webp',
  'image/gif',
  'image/heic',
  'image/heif',
];

const OFFICE = 'application/vnd.openxmlformats-officedocument';
const OPEN_DOCUMENT = 'application/vnd.oasis.opendocument';

const FILE_MIME_TYPES: readonly string[] = [
  'application/pdf',
  `${OFFICE}.wordprocessingml.document`,
  `${OFFICE}.spreadsheetml.sheet`,
  `${OFFICE}.presentationml.presentation`,
  `${OPEN_DOCUMENT}.text`,
  `${OPEN_DOCUMENT}.spreadsheet`,
  'text/plain',
  'text/markdown',
  'text/csv',
  'application/zip',
  'audio/mpeg',
  'audio/m4a',
  'video/mp4',
];

/** If a type has two extensions, file names made by the app get the first. */
const TYPE_OF_EXTENSION = new Map([
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['png', 'image/png'],
  ['webp', 'image/webp'],
  ['gif', 'image/gif'],
  ['heic', 'image/heic'],
  ['heif', 'image/heif'],
  ['pdf', 'application/pdf'],
  ['docx', `${OFFICE}.wordprocessingml.document`],
  ['xlsx', `${OFFICE}.spreadsheetml.sheet`],
  ['pptx', `${OFFICE}.presentationml.presentation`],
  ['odt', `${OPEN_DOCUMENT}.text`],
  ['ods', `${OPEN_DOCUMENT}.spreadsheet`],
  ['txt', 'text/plain'],
  ['md', 'text/markdown'],
  ['markdown', 'text/markdown'],
  ['csv', 'text/csv'],
  ['zip', 'application/zip'],
  ['mp3', 'audio/mpeg'],
  ['m4a', 'audio/m4a'],
  ['mp4', 'video/mp4'],
]);

const ALIASES = new Map([
  ['image/jpg', 'image/jpeg'],
  ['image/pjpeg', 'image/jpeg'],
  ['image/x-png', 'image/png'],
  ['audio/mp3', 'audio/mpeg'],
  ['audio/x-m4a', 'audio/m4a'],
  ['audio/mp4', 'audio/m4a'],
  ['application/x-zip-compressed', 'application/zip'],
  ['application/x-zip', 'application/zip'],
  ['text/x-markdown', 'text/markdown'],
  ['text/comma-separated-values', 'text/csv'],
  ['text/x-csv', 'text/csv'],
  ['application/csv', 'text/csv'],
]);

// Files that a device could execute, or that a browser would run with the page's privileges.
const BLOCKED_TYPES = new Set([
  'image/svg+xml',
  'text/html',
  'application/xhtml+xml',
  'text/javascript',
  'application/javascript',
  'application/x-javascript',
  'application/x-msdownload',
  'application/x-msi',
  'application/vnd.android.package-archive',
  'application/x-apple-diskimage',
  'application/x-sh',
  'application/x-executable',
]);

const BLOCKED_EXTENSIONS = new Set(
  [
    'svg svgz html htm xhtml shtml hta js mjs cjs jsx exe msi com scr dll lnk jar apk aab xapk dmg pkg app deb rpm',
    'sh bash zsh csh bat cmd ps1 psm1 vbs vbe wsf php py pl rb',
  ].flatMap((row) => row.split(' ')),
);

/** In lower case and without the dot; empty if there is none. */
export function fileExtension(name: string): string {
  const dot = name.lastIndexOf('.');
  return dot > 0 ? name.slice(dot + 1).toLowerCase() : '';
}

/** The extension after the name was made safe for storage: "skrypt.sh." loses its last dot. */
export const storedExtension = (name: string): string => fileExtension(safeFileName(name));

/** False for a date such as "12.05.2024". */
export const hasEnding = (name: string): boolean => /^\d*[a-z][a-z\d]*$/.test(storedExtension(name));

/** Whether it says what the file is, or that it may be dangerous; "3b" of "zad.3b" says neither. */
export const hasKnownEnding = (name: string): boolean => {
  const extension = storedExtension(name);
  return TYPE_OF_EXTENSION.has(extension) || BLOCKED_EXTENSIONS.has(extension);
};

const GENERIC_TYPES = new Set(['', 'application/octet-stream', 'binary/octet-stream']);
/** It says nothing of what the file is. */
export const isGenericType = (type = '') => GENERIC_TYPES.has(type);

const isAccepted = (type: string) => IMAGE_MIME_TYPES.includes(type) || FILE_MIME_TYPES.includes(type);

export function normalizeMime(declared: string | null | undefined): string {
  const [bare = ''] = (declared ?? '').split(';');
  const type = bare.trim().toLowerCase();
  return ALIASES.get(type) ?? type;
}

/** The declared type counts if it is a known one; otherwise the extension decides. */
export function resolveMimeType(name: string, declared?: string | null): string {
  const type = normalizeMime(declared);
  if (isAccepted(type) || BLOCKED_TYPES.has(type)) return type;
  const byName = TYPE_OF_EXTENSION.get(storedExtension(name));
  return byName ?? (GENERIC_TYPES.has(type) ? 'application/octet-stream' : type);
}

export const extensionOf = (declared: string): string | undefined => {
  const type = normalizeMime(declared);
  return [...TYPE_OF_EXTENSION].find(([, known]) => known === type)?.[0];
};

export type AttachmentKind = 'IMAGE' | 'FILE';

export const attachmentKind = (type: string): AttachmentKind =>
  IMAGE_MIME_TYPES.includes(normalizeMime(type)) ? 'IMAGE' : 'FILE';

export const isAcceptedAttachmentType = (name: string, declared?: string | null): boolean =>
  !BLOCKED_EXTENSIONS.has(storedExtension(name)) && isAccepted(resolveMimeType(name, declared));

/** The service refuses larger files. */
export const MAX_IMAGE_BYTES = 10 * 1_048_576;
export const MAX_FILE_BYTES = 25 * 1_048_576;
