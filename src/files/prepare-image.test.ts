import { expect, test } from 'vitest';
import { fitWithin, planImagePreparation, preferOriginal, replaceExtension } from './prepare-image';

test.each([
  [4032, 3024, 2048, 1536],
  [1000, 20_000, 102, 2048],
  [2048, 100, 2048, 100],
])('%i × %i becomes %i × %i', (width, height, fitWidth, fitHeight) =>
  expect(fitWithin(width, height)).toEqual({ width: fitWidth, height: fitHeight }),
);

const picture = (mimeType: string, width: number, height: number, hasAlpha?: boolean) => ({
  mimeType,
  width,
  height,
  hasAlpha,
});

test.each([
  [picture('image/png', 3000, 1000), { format: 'png', width: 2048, height: 683, resized: true }],
  [picture('image/png', 1000, 800), 'keep'],
  [picture('image/png', 1000, 800, false), { format: 'jpeg', resized: false }],
  [picture('image/webp', 3000, 1000, true), 'keep'],
  [picture('image/heic', 1000, 800), { format: 'jpeg', width: 1000, height: 800, resized: false }],
  [picture('image/gif', 3000, 800), 'keep'],
])('%o is prepared as %o', (source, plan) =>
  expect(planImagePreparation(source)).toMatchObject(plan === 'keep' ? { kind: 'keep' } : (plan as object)),
);

test('the picked file stays unless the new one is smaller, or needed', () => {
  expect(preferOriginal('image/jpeg', false, 100, 100)).toBe(true);
  expect(preferOriginal('image/jpeg', false, 100, 99)).toBe(false);
  expect(preferOriginal('image/jpeg', true, 100, 200)).toBe(false);
  expect(preferOriginal('image/heic', false, 100, 200)).toBe(false);
  expect(preferOriginal('image/jpeg', false, 0, 200)).toBe(false);
});

test('its name ends in the new format', () =>
  expect([replaceExtension('skan.heic', 'jpeg'), replaceExtension('', 'png')]).toEqual(['skan.jpg', 'zdjecie.png']));
