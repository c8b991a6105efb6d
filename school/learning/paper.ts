// What is in the files that came with the school: photographed pages of squared paper, and a whistled tune.

import type { Context } from 'hono';
import { png, wav } from '../base/media.ts';

const WIDTH = 480;
const HEIGHT = 640;
const SQUARE = 20;

/** Lines of the paper, and a wavy row of "writing" on every other one. */
function shade(x: number, y: number): number {
  const row = Math.floor(y / SQUARE);
  const written = row % 2 === 1 && row > 2 && x > 60 && x < 200 + ((row * 97) % 240);
  if (written && Math.abs((y % SQUARE) - 10 - 5 * Math.sin(x / 3) * Math.cos(x / 17)) < 1.2) return 60;
  return x % SQUARE === 0 || y % SQUARE === 0 ? 205 : 248;
}

/** A PNG in shades of grey. */
export const paper = () => png(WIDTH, HEIGHT, (x, y) => [shade(x, y)]);

const files = {
  'image/png': paper,
  'audio/wav': () => wav(523, 659, 784, 1047, 784, 659, 523),
};

export const sendSeeded = (c: Context, type: string) =>
  c.body(files[type as keyof typeof files](), 200, { 'Content-Type': type });
