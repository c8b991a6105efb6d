import type { ColorKey, Palette } from '#/ui/theme';

type Colors = readonly [fill: ColorKey, stroke: ColorKey, text: ColorKey];

const PLAIN: Colors = ['surface', 'border2', 'text'];
const MARKED: Colors = ['lesBg', 'lesFg', 'textHi'];
const GOOD: Colors = ['okBg', 'okFg', 'okFg'];
const BAD: Colors = ['dangerBg', 'dangerFg', 'dangerFg'];
const TONES = new Map<unknown, Colors>([
  ['info', ['infoBg', 'infoFg', 'infoFg']],
  ['warn', ['moveBg', 'warnFg', 'warnFg']],
  ['good', GOOD],
  ['ok', GOOD],
  ['bad', BAD],
  ['danger', BAD],
  ['accent', ['lesBg', 'accentFg', 'accentFg']],
]);

/** What a node is drawn with. The one that a student was sent to stands out from all tones. */
export function nodeLook(c: Palette, tone: string | undefined, isMarked: boolean) {
  const ofTone = TONES.get(tone);
  const [fill, stroke, text] = isMarked ? MARKED : (ofTone ?? PLAIN);
  return {
    fill: c[fill],
    stroke: c[stroke],
    text: c[text],
    strokeWidth: isMarked ? 4 : ofTone ? 2.5 : 2,
    weight: isMarked || ofTone ? (700 as const) : (600 as const),
  };
}
