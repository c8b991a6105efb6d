import { expect, test } from 'vitest';
import { imageGrid } from './grid';
import { MAX_FILE_BYTES, MAX_IMAGE_BYTES, takeWithinLimit, validateAttachment } from './limits';
import { attachmentSummary, fileMeta, groupAttachments } from './summary';

test.each([
  ['skrypt.sh', 0, 'Ten typ pliku nie jest obsługiwany.'],
  ['praca.pdf', 0, 'Plik jest pusty.'],
  ['foto.jpg', MAX_IMAGE_BYTES, undefined],
  ['foto.jpg', MAX_IMAGE_BYTES + 1, 'Zdjęcie jest za duże. Limit to 10 MB.'],
  ['praca.pdf', MAX_FILE_BYTES + 1, 'Plik jest za duży. Limit to 25 MB.'],
  ['film.mp4', MAX_FILE_BYTES + 1, 'Plik jest za duży. Limit to 25 MB.'],
])('%s of %i bytes: %s', (name, size, message) => expect(validateAttachment({ name, size })?.message).toBe(message));

test('a limit that is no whole number has one decimal', () => {
  const problem = validateAttachment({ name: 'a.pdf', size: 6_000_000 }, { maxFileBytes: 5_000_000 });
  expect(problem?.message).toBe('Plik jest za duży. Limit to 4,8 MB.');
});

test('the first files that fit are taken', () => {
  const error = { code: 'TOO_MANY', message: 'Możesz dołączyć najwyżej 5 plików.' };
  expect(takeWithinLimit(3, [1, 2, 3, 4])).toEqual({ accepted: [1, 2], dropped: 2, error });
  expect(takeWithinLimit(7, [1])).toEqual({ accepted: [], dropped: 1, error });
  expect(takeWithinLimit(4, [1])).toEqual({ accepted: [1], dropped: 0, error: null });
});

test.each([
  [4000, 3000, 240, 180],
  [3000, 4000, 210, 280],
  [1000, 5000, 210, 280],
  [4000, 1000, 240, 120],
  [200, 150, 200, 150],
  [100, 100, 120, 120],
  [null, null, 240, 180],
])('one picture of %s × %s is shown %i × %i', (width, height, shownWidth, shownHeight) =>
  expect(imageGrid([{ width, height }])).toMatchObject({ width: shownWidth, height: shownHeight }),
);

const places = (count: number) => {
  const { width, height, tiles } = imageGrid(Array.from({ length: count }, () => ({})));
  return [[width, height], ...tiles.map((tile) => [tile.x, tile.y, tile.width, tile.height, tile.more])];
};

test('several pictures share the box', () => {
  const one = [0, 0, 118, 118, undefined];
  const two = [122, 0, 118, 118, undefined];
  expect(places(0)).toEqual([[0, 0]]);
  expect(places(2)).toEqual([[240, 94], one.with(3, 94), two.with(3, 94)]);
  expect(places(3)).toEqual([[240, 240], one, two, [0, 122, 240, 118, undefined]]);
  expect(places(6)).toEqual([[240, 240], one, two, [0, 122, 118, 118, undefined], [122, 122, 118, 118, 2]]);
});

test('a picture that the service has deleted is a card, and still counts as a picture', () => {
  const [photo, gone, paper] = [{ kind: 'IMAGE' }, { kind: 'IMAGE', expired: true }, { kind: 'FILE' }] as const;
  expect(groupAttachments([photo, gone, paper])).toEqual({ images: [photo], cards: [gone, paper] });
  expect(attachmentSummary([photo, gone, paper])).toBe('2 zdjęcia, 1 plik');
  expect(attachmentSummary(null)).toBe('');
  expect(fileMeta({ fileName: 'notatka.txt', sizeBytes: 1536 })).toBe('TXT · 1,5 KB');
});
