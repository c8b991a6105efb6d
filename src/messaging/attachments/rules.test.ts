/*
 * Pins the rules for a message's files: the exact Polish refusal texts, how many picked files fit,
 * and how pictures and other files are split, counted and labelled. Sizes at the boundary are
 * built from the same constants that the rules take as defaults, while the megabyte figures in the
 * texts are written out, so changing a limit breaks these texts.
 */
import { expect, test } from 'vitest';
import { MAX_FILE_BYTES, MAX_IMAGE_BYTES } from '#/files/mime';
import { takeWithinLimit, validateAttachment, attachmentSummary, fileMeta, groupAttachments } from './rules';

// An unsupported file of 0 bytes is refused for its type, which fixes the order of the checks. An
// undefined message means acceptance: a picture of exactly the limit passes, one byte more does
// not.
test.each([
  ['skrypt.sh', 0, 'Ten typ pliku nie jest obsługiwany.'],
  ['praca.pdf', 0, 'Plik jest pusty.'],
  ['foto.jpg', MAX_IMAGE_BYTES, undefined],
  ['foto.jpg', MAX_IMAGE_BYTES + 1, 'Zdjęcie jest za duże. Limit to 10 MB.'],
  ['praca.pdf', MAX_FILE_BYTES + 1, 'Plik jest za duży. Limit to 25 MB.'],
  ['film.mp4', MAX_FILE_BYTES + 1, 'Plik jest za duży. Limit to 25 MB.'],
])('%s of %i bytes: %s', (name, size, message) => expect(validateAttachment({ name, size })?.message).toBe(message));

test('a limit that is no whole number has one decimal', () => {
  // 5,000,000 / 1,048,576 is about 4.77, shown as 4,8.
  const problem = validateAttachment({ name: 'a.pdf', size: 6_000_000 }, { maxFileBytes: 5_000_000 });
  expect(problem?.message).toBe('Plik jest za duży. Limit to 4,8 MB.');
});

test('the first files that fit are taken', () => {
  const error = { code: 'TOO_MANY', message: 'Możesz dołączyć najwyżej 5 plików.' };
  expect(takeWithinLimit(3, [1, 2, 3, 4])).toEqual({ accepted: [1, 2], dropped: 2, error });
  // Seven files are already over the limit of five, so the room is zero and not minus two.
  expect(takeWithinLimit(7, [1])).toEqual({ accepted: [], dropped: 1, error });
  expect(takeWithinLimit(4, [1])).toEqual({ accepted: [1], dropped: 0, error: null });
});

test('a picture that the server has deleted is a card, and still counts as a picture', () => {
  const [photo, gone, paper] = [{ kind: 'IMAGE' }, { kind: 'IMAGE', expired: true }, { kind: 'FILE' }] as const;
  expect(groupAttachments([photo, gone, paper])).toEqual({ images: [photo], cards: [gone, paper] });
  expect(attachmentSummary([photo, gone, paper])).toBe('2 zdjęcia, 1 plik');
  expect(attachmentSummary(null)).toBe('');
  expect(fileMeta({ fileName: 'notatka.txt', sizeBytes: 1536 })).toBe('TXT · 1,5 KB');
});
