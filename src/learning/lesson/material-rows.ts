// A lesson's materials: which a student sees, how each opens, and the name that a file is saved under.

import { fillPath } from '#/api/requests/http';
import { readingMinutes } from '#/content/markdown/outline';
import { isWebUrl } from '#/content/web-link';
import type { CurriculumLesson, LessonMaterial } from '#/courses/curriculum/types';
import { extensionOf } from '#/files/mime';
import type { GlyphName } from '#/ui';
import { contentAiLabel, type AiContentLabel } from '#/ui/marks/ai-label';

type MaterialTarget =
  | { kind: 'note' }
  | { kind: 'file'; path: string; cacheId: string; assetId: string; courseId: string }
  | { kind: 'url'; url: string }
  | { kind: 'none' };

export type MaterialRow = Pick<LessonMaterial, 'id' | 'title' | 'kind'> & {
  open: MaterialTarget;
  meta: string;
  action: 'Czytaj' | 'Otwórz' | null;
  aiLabel: AiContentLabel | null;
};

const KINDS = new Map<string, { label: string; icon: GlyphName }>([
  ['NOTE', { label: 'Notatka', icon: 'book' }],
  ['FILE', { label: 'Plik', icon: 'file' }],
  ['LINK', { label: 'Link', icon: 'link' }],
  ['VIDEO', { label: 'Wideo', icon: 'video' }],
  ['AUDIO', { label: 'Nagranie', icon: 'headphones' }],
]);

export const materialIcon = (kind: string): GlyphName => KINDS.get(kind)?.icon ?? 'file';

const contentAssetPath = (courseId: string, assetId: string) =>
  fillPath('/courses/{courseId}/assets/{assetId}/content', { courseId, assetId });

function materialOpen({ kind, assetId, url }: LessonMaterial, courseId: string): MaterialTarget {
  if (kind === 'NOTE') return { kind: 'note' };
  if (assetId)
    return { kind: 'file', path: contentAssetPath(courseId, assetId), cacheId: `asset-${assetId}`, assetId, courseId };
  return isWebUrl(url) ? { kind: 'url', url: url.trim() } : { kind: 'none' };
}

/** Some materials are for the teacher alone. */
const forStudents = (materials: readonly LessonMaterial[] = []) =>
  materials.filter(({ visibility }) => visibility !== 'INSTRUCTOR').sort((a, b) => a.position - b.position);

function metaOf({ kind, body }: LessonMaterial): string {
  const label = KINDS.get(kind)?.label ?? 'Materiał';
  if (kind !== 'NOTE') return `${label} z programu`;
  return body ? `${label} · ok. ${readingMinutes(body)} min czytania` : label;
}

const ACTION = { note: 'Czytaj', file: 'Otwórz', url: 'Otwórz', none: null } as const;

export const materialRows = (materials: readonly LessonMaterial[] | undefined, courseId: string): MaterialRow[] =>
  forStudents(materials).map((material) => {
    const { id, title, kind } = material;
    const open = materialOpen(material, courseId);
    return {
      id,
      title,
      kind,
      open,
      meta: metaOf(material),
      action: ACTION[open.kind],
      aiLabel: contentAiLabel(material),
    };
  });

export const lessonNotes = (lesson: Pick<CurriculumLesson, 'materials'> | null | undefined) =>
  forStudents(lesson?.materials).filter(({ kind }) => kind === 'NOTE');

/** "Pętle — część druga" is "Pętle" on its tab. */
export const noteTabLabel = (title: string) => title.replace(/\s+[—–-]\s+.*$/s, '') || title;

// What courses hold besides the files that people send.
const EXTENSIONS = new Map([
  ['application/json', 'json'],
  ['application/msword', 'doc'],
  ['application/vnd.ms-excel', 'xls'],
  ['application/vnd.ms-powerpoint', 'ppt'],
  ['text/html', 'html'],
  ['text/x-java', 'java'],
  ['text/x-java-source', 'java'],
  ['image/svg+xml', 'svg'],
]);

// "Notatki 12.05.2024" has none: an ending needs a letter.
const HAS_ENDING = /\.(?=\d*[a-z])[a-z\d]{1,6}$/i;

type Named = { title: string; fileName?: string | null; mimeType?: string | null };

/** The name and type under which a course file is handed to another app. */
export function downloadName({ title, fileName, mimeType }: Named): { fileName: string; mimeType: string } {
  const type = (mimeType ?? '').split(';')[0]?.trim().toLowerCase() ?? '';
  const base = (fileName?.trim() || title.trim() || 'plik').replace(/[\\/:*?"<>|]+/g, ' ').trim();
  const ending = HAS_ENDING.test(base) ? null : (EXTENSIONS.get(type) ?? extensionOf(type));
  return { fileName: ending ? `${base}.${ending}` : base, mimeType: type || 'application/octet-stream' };
}
