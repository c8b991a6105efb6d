import { expect, test } from 'vitest';
import { ApiError } from '#/api/problems';
import { curriculumErrorText } from '#/courses/curriculum/rules';
import type { Curriculum, LessonMaterial } from '#/courses/curriculum/types';
import type { PathNode } from '../path/types';
import { lessonKicker, lessonQuizAction, locateLesson } from './location';
import { downloadName, lessonNotes, materialRows, noteTabLabel } from './material-rows';

const lesson = (id: string, position: number, fields = {}) => ({ id, position, type: 'LESSON', ...fields });
const curriculum = {
  modules: [
    {
      title: 'Funkcje',
      position: 2,
      lessons: [
        lesson('c', 3),
        lesson('exam', 2, { type: 'EXAM' }),
        lesson('a', 1),
        lesson('old', 0, { archived: true }),
      ],
    },
    { title: 'Liczby', position: 1, lessons: [] },
  ],
} as unknown as Curriculum;

test.each([
  ['c', 'Moduł 2 · Funkcje · lekcja 2 z 2'],
  ['exam', 'Moduł 2 · Funkcje'],
  ['old', null],
  ['other', null],
])('the lesson %s sits at: %s', (id, kicker) => {
  const location = locateLesson(curriculum, id);
  expect(location && lessonKicker(location)).toBe(kicker);
});

const material = (id: string, fields: Partial<LessonMaterial>): LessonMaterial => ({
  id,
  title: id,
  position: 0,
  kind: 'FILE',
  url: null,
  assetId: null,
  body: null,
  ...fields,
});

test('materials say how they open; what is for teachers is not there', () => {
  const materials = [
    material('film', { kind: 'VIDEO', url: ' https://wideo.example/1 ', position: 3 }),
    material('note', { kind: 'NOTE', assetId: 'x', body: 'a'.repeat(2000), position: 1 }),
    material('zip', { assetId: 'a1', position: 2 }),
    material('bad', { kind: 'LINK', url: 'javascript:alert(1)', position: 4 }),
    material('keys', { kind: 'NOTE', visibility: 'INSTRUCTOR' }),
  ];
  const rows = materialRows(materials, 'k1').map(({ id, open, meta, action }) => [id, open.kind, meta, action]);
  expect(rows).toEqual([
    ['note', 'note', 'Notatka · ok. 2 min czytania', 'Czytaj'],
    ['zip', 'file', 'Plik z programu', 'Otwórz'],
    ['film', 'url', 'Wideo z programu', 'Otwórz'],
    ['bad', 'none', 'Link z programu', null],
  ]);
  expect(lessonNotes({ materials }).map(({ id }) => id)).toEqual(['note']);
});

test.each([
  ['Pętle — część druga', 'Pętle'],
  ['biało-czerwona', 'biało-czerwona'],
  [' - wstęp', ' - wstęp'],
])('the note "%s" has the tab "%s"', (title, label) => expect(noteTabLabel(title)).toBe(label));

test.each([
  [{ title: 'Notatki 12.05.2024', mimeType: 'Application/PDF; v=1' }, 'Notatki 12.05.2024.pdf', 'application/pdf'],
  [{ title: 'x', fileName: 'a/b:c.mp4' }, 'a b c.mp4', 'application/octet-stream'],
  [{ title: 'Opis', mimeType: 'text/x-java' }, 'Opis.java', 'text/x-java'],
  [{ title: ' ' }, 'plik', 'application/octet-stream'],
])('%o is saved as %s', (named, fileName, mimeType) => expect(downloadName(named)).toEqual({ fileName, mimeType }));

test.each([
  [503, 'enrollment_unavailable', 'Nie udało się sprawdzić Twojego zapisu na kurs. Spróbuj za chwilę.'],
  [503, 'busy', 'Serwer nie odpowiada — nie udało się pobrać notatki. Spróbuj za chwilę.'],
  [403, 'forbidden', 'Nie masz dostępu do tego kursu.'],
  [404, 'not_found', 'Nie udało się pobrać notatki. Sprawdź internet i spróbuj ponownie.'],
])('%i %s reads: %s', (status, code, text) => {
  expect(curriculumErrorText(new ApiError('', status, { code }), 'notatki')).toBe(text);
});

test.each<[Partial<PathNode>, object, string | undefined]>([
  [{ state: 'learning' }, {}, 'Rozwiąż quiz'],
  [{ state: 'mastered' }, {}, 'Rozwiąż quiz jeszcze raz'],
  [{ state: 'empty' }, {}, undefined],
  [{ state: 'new' }, { unlocked: false }, undefined],
])('a lesson that is %o offers its questions', (node, facts, label) => {
  const page = { unlocked: true, interactive: false, title: 'Pętle', ...facts };
  expect(lessonQuizAction(node as PathNode, page)?.label).toBe(label);
});
