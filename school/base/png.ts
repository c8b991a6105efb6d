/*
 * Builds a PNG in memory: it asks the colour function for each pixel, deflates the rows and frames
 * each part as a chunk.
 */
import { crc32, deflateSync } from 'node:zlib';

const SIGNATURE = Buffer.from('89504e470d0a1a0a', 'hex');

function chunk(type: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(type), data]);
  const frame = Buffer.alloc(body.length + 8);
  frame.writeUInt32BE(data.length);
  body.copy(frame, 4);
  // The checksum covers type and data, but not the length before them.
  frame.writeUInt32BE(crc32(body), body.length + 4);
  return frame;
}

/** A picture drawn point by point, each with one shade of grey or with red, green and blue, from 0 to 255. */
export function png(width: number, height: number, colorAt: (x: number, y: number) => number[]): Buffer<ArrayBuffer> {
  const { length: channels } = colorAt(0, 0);
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  header.set([8, channels === 1 ? 0 : 2], 8);
  // Each row starts with a filter byte, left at 0 for no filter, so 10 RGB pixels take 31 bytes.
  const row = width * channels + 1;
  const pixels = Buffer.alloc(row * height);
  for (let y = 0; y < height; y++)
    for (let x = 0; x < width; x++) pixels.set(colorAt(x, y), y * row + 1 + x * channels);
  return Buffer.concat([
    SIGNATURE,
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(pixels)),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}
