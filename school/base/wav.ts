/**
 * Builds a mono 8-bit WAV in memory: a 44-byte header, then a quarter of a second of sine tone for
 * each note.
 */
const RATE = 8000;
const NOTE_S = 0.25;

/** A recording that plays these notes, in hertz. */
export function wav(...notes: number[]): Uint8Array<ArrayBuffer> {
  const length = Math.floor(notes.length * NOTE_S * RATE);
  const file = Buffer.alloc(44 + length);
  file.write('RIFF    WAVEfmt ');
  file.writeUInt32LE(36 + length, 4);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(1, 22);
  file.writeUInt32LE(RATE, 24);
  file.writeUInt32LE(RATE, 28);
  file.writeUInt16LE(1, 32);
  file.writeUInt16LE(8, 34);
  file.write('data', 36);
  file.writeUInt32LE(length, 40);
  for (let at = 0; at < length; at++) {
    // Sample 2000 gives 2000 / 8000 / 0.25 = 1, so it opens the second note.
    const pitch = notes[Math.floor(at / RATE / NOTE_S)]!;
    file[44 + at] = 128 + Math.round(60 * Math.sin((2 * Math.PI * pitch * at) / RATE));
  }
  return new Uint8Array(file);
}
