// Pictures for the files that came with the school: a photographed page of squared paper.
import { crc32, deflateSync } from 'node:zlib';

const WIDTH = 480;
const HEIGHT = 640;
const SQUARE = 20;
const SIGNATURE = Buffer.from('89504e470d0a1a0a', 'hex');

function chunk(type: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(type), data]);
  const frame = Buffer.alloc(body.length + 8);
  frame.writeUInt32BE(data.length);
  body.copy(frame, 4);
  frame.writeUInt32BE(crc32(body), body.length + 4);
  return frame;
}

/** Lines of the paper, and a wavy row of "writing" on every other one. */
function shade(x: number, y: number): number {
  const row = Math.floor(y / SQUARE);
  const written = row % 2 === 1 && row > 2 && x > 60 && x < 200 + ((row * 97) % 240);
  if (written && Math.abs((y % SQUARE) - 10 - 5 * Math.sin(x / 3) * Math.cos(x / 17)) < 1.2) return 60;
  return x % SQUARE === 0 || y % SQUARE === 0 ? 205 : 248;
}

/** A PNG in shades of grey. */
export function paper(): Buffer<ArrayBuffer> {
  const header = Buffer.alloc(13);
  header.writeUInt32BE(WIDTH, 0);
  header.writeUInt32BE(HEIGHT, 4);
  header.writeUInt8(8, 8);
  const pixels = Buffer.alloc((WIDTH + 1) * HEIGHT);
  for (let y = 0; y < HEIGHT; y++) for (let x = 0; x < WIDTH; x++) pixels[y * (WIDTH + 1) + 1 + x] = shade(x, y);
  return Buffer.concat([
    SIGNATURE,
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(pixels)),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}
