// The files that the people of the school have sent, made when somebody looks at them.

import { png } from '../base/media.ts';
import type { Attachment } from './types.ts';

type Color = [red: number, green: number, blue: number];
type Painter = (x: number, y: number) => Color;

const PAPER: Color = [250, 248, 240];
const GRID: Color = [196, 214, 232];
const INK: Color = [38, 62, 140];
const RED: Color = [206, 52, 46];

/** A page from an exercise book with something on it. */
const onPaper =
  (drawn: (x: number, y: number) => Color | null): Painter =>
  (x, y) =>
    drawn(x, y) ?? (x % 40 < 2 || y % 40 < 2 ? GRID : PAPER);

/** How far a point lies from the line between two others. */
function fromLine(x: number, y: number, [ax, ay, bx, by]: [number, number, number, number]): number {
  const length = (bx - ax) ** 2 + (by - ay) ** 2;
  const along = Math.min(1, Math.max(0, ((x - ax) * (bx - ax) + (y - ay) * (by - ay)) / length));
  return Math.hypot(x - ax - along * (bx - ax), y - ay - along * (by - ay));
}

const triangle = onPaper((x, y) => {
  const sides = [
    fromLine(x, y, [160, 680, 160, 200]),
    fromLine(x, y, [160, 680, 800, 680]),
    fromLine(x, y, [160, 200, 800, 680]),
  ];
  if (Math.min(...sides) < 4) return INK;
  const corner = Math.hypot(x - 160, y - 680);
  return x > 160 && y < 680 && Math.abs(corner - 80) < 3 ? RED : null;
});

const parabola = onPaper((x, y) => {
  const [dx, dy] = [(x - 400) / 40, (600 - y) / 40];
  const slope = Math.hypot(1, dx);
  if (Math.abs(dx ** 2 / 2 - dy) / slope < 0.11) return RED;
  return Math.abs(x - 400) < 3 || Math.abs(y - 600) < 3 ? INK : null;
});

/** A cake in equal parts, of which one is missing. */
const cake: Painter = (x, y) => {
  const [dx, dy] = [x - 480, y - 360];
  const away = Math.hypot(dx, dy);
  const part = ((Math.atan2(dy, dx) / Math.PI + 1) * 4) % 1;
  const isGone = dx > 0 && dy < 0 && -dy < dx;
  if (away > 300) return [232, 222, 208];
  if (away > 280 || isGone) return [255, 255, 255];
  if (Math.min(part, 1 - part) * away < 5) return [120, 66, 36];
  return away > 240 ? [246, 196, 208] : [196, 120, 70];
};

/** A page of text, as small as the format allows. */
const page = (text: string) =>
  new Uint8Array(
    Buffer.from(`%PDF-1.4
1 0 obj<</Type/Catalog/Pages 2 0 R>>endobj
2 0 obj<</Type/Pages/Kids[3 0 R]/Count 1>>endobj
3 0 obj<</Type/Page/Parent 2 0 R/MediaBox[0 0 420 595]/Contents 4 0 R/Resources<</Font<</F 5 0 R>>>>>>endobj
4 0 obj<</Length ${text.length + 37}>>stream
BT /F 18 Tf 40 520 Td (${text}) Tj ET
endstream endobj
5 0 obj<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>endobj
trailer<</Root 1 0 R>>
`),
  );

type Sent = Pick<Attachment, 'fileName' | 'sizeBytes'> & Partial<Attachment>;

/** Files by the name under which the talks speak of them. */
export const files: Record<string, Sent> = {
  trojkat: {
    fileName: 'zadanie-trojkat.png',
    sizeBytes: 14_154,
    width: 960,
    height: 840,
    draw: () => png(960, 840, triangle),
  },
  parabola: {
    fileName: 'parabola.png',
    sizeBytes: 16_549,
    width: 800,
    height: 1000,
    draw: () => png(800, 1000, parabola),
  },
  tort: { fileName: 'tort.png', sizeBytes: 14_844, width: 960, height: 720, draw: () => png(960, 720, cake) },
  linijka: { fileName: 'linijka.png', sizeBytes: 912_000, width: 1600, height: 900, expired: true },
  zadania: {
    fileName: 'zadania-trojkaty.pdf',
    kind: 'FILE',
    contentType: 'application/pdf',
    sizeBytes: 512,
    draw: () => page('1. Ile plotna trzeba na zagiel?'),
  },
};
