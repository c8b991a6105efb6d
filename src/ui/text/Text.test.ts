import { expect, test } from 'vitest';
import { typeStyle } from './Text';

test.each([
  ['body', undefined, 'Inter_400Regular', 21],
  ['body', 800, 'Inter_800ExtraBold', 21],
  ['body', 900, 'Inter_400Regular', 21],
  ['section', undefined, 'Inter_600SemiBold', 24],
  ['title', undefined, 'InstrumentSans_700Bold', 25],
  ['screen', 400, 'InstrumentSans_500Medium', 25],
  ['hero', 800, 'InstrumentSans_700Bold', 30],
  ['display', undefined, 'InstrumentSans_700Bold', 35],
] as const)('sets "%s" of weight %s in %s, %i high', (variant, weight, fontFamily, lineHeight) => {
  expect(typeStyle(variant, weight)).toMatchObject({ fontFamily, lineHeight });
});
