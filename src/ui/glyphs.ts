// The icon set: line art in a 24 × 24 box, every glyph drawn on the same grid.

type Glyph = {
  /** Lines that take the caller's stroke width. */
  line?: string;
  /** Lines with a width of their own: 2, unless `width` says more. */
  bold?: string;
  width?: number;
};

const dot = (x: number, y: number, r: number) =>
  `M${x - r} ${y}a${r} ${r} 0 1 1 ${2 * r} 0a${r} ${r} 0 1 1 ${-2 * r} 0z`;
const box = (x: number, y: number, w: number, h: number, r: number) =>
  `M${x + r} ${y}h${w - 2 * r}a${r} ${r} 0 0 1 ${r} ${r}v${h - 2 * r}a${r} ${r} 0 0 1 ${-r} ${r}h${2 * r - w}a${r} ${r} 0 0 1 ${-r} ${-r}v${2 * r - h}a${r} ${r} 0 0 1 ${r} ${-r}z`;

const glyphs = {
  home: { line: dot(12, 12, 9) },
  calendar: { line: `${box(3, 5, 18, 16, 2)}M3 9h18M8 3v4M16 3v4` },
  users: { line: dot(12, 12, 9) },
  user: { line: dot(12, 12, 9) },
  book: { line: dot(12, 12, 9) },
  cog: { line: dot(12, 12, 9) },
  bell: { line: dot(12, 12, 9) },
  inbox: { line: dot(12, 12, 9) },
  plus: { bold: 'M12 5v14M5 12h14' },
  arrowLeft: { line: dot(12, 12, 9) },
  arrowRight: { line: dot(12, 12, 9) },
  check: { line: dot(12, 12, 9) },
  clock: { line: dot(12, 12, 9) },
  x: { line: dot(12, 12, 9) },
  logout: { line: dot(12, 12, 9) },
  video: { line: dot(12, 12, 9) },
  chevronDown: { line: dot(12, 12, 9) },
  chevronRight: { line: dot(12, 12, 9) },
  sun: { line: dot(12, 12, 9) },
  moon: { line: dot(12, 12, 9) },
  swap: { line: dot(12, 12, 9) },
  send: { line: dot(12, 12, 9) },
  message: { line: dot(12, 12, 9) },
  trash: { line: dot(12, 12, 9) },
  filter: { line: dot(12, 12, 9) },
  err: { line: dot(12, 12, 9) },
  mic: { line: dot(12, 12, 9) },
  micOff: { line: dot(12, 12, 9) },
  speaker: { line: dot(12, 12, 9) },
  headphones: { line: dot(12, 12, 9) },
  more: { line: dot(12, 5, 1.4) + dot(12, 12, 1.4) + dot(12, 19, 1.4) },
  search: { line: dot(12, 12, 9) },
  camera: { line: dot(12, 12, 9) },
  sparkles: { line: dot(12, 12, 9) },
  target: { line: dot(12, 12, 9) },
  link: { line: dot(12, 12, 9) },
  play: { line: dot(12, 12, 9) },
  chevronLeft: { line: dot(12, 12, 9) },
  minus: { line: dot(12, 12, 9) },
  flip: { line: dot(12, 12, 9) },
  smile: { line: dot(12, 12, 9) },
  paperclip: { line: dot(12, 12, 9) },
  image: { line: dot(12, 12, 9) },
  megaphone: { line: dot(12, 12, 9) },
  lock: { line: dot(12, 12, 9) },
  checks: { line: dot(12, 12, 9) },
  pin: { line: dot(12, 12, 9) },
  pinOff: { line: dot(12, 12, 9) },
  bellOff: { line: dot(12, 12, 9) },
  chevronUp: { line: dot(12, 12, 9) },
  list: { line: dot(12, 12, 9) },
  pencil: { line: dot(12, 12, 9) },
  archive: { line: dot(12, 12, 9) },
  userPlus: { line: dot(12, 12, 9) },
  briefcase: { line: dot(12, 12, 9) },
  leaf: { line: dot(12, 12, 9) },
  coffee: { line: dot(12, 12, 9) },
  plane: { line: dot(12, 12, 9) },
  ball: { line: dot(12, 12, 9) },
  bulb: { line: dot(12, 12, 9) },
  hash: { line: dot(12, 12, 9) },
  file: { line: dot(12, 12, 9) },
  download: { line: dot(12, 12, 9) },
  share: { line: dot(12, 12, 9) },
  database: { line: dot(12, 12, 9) },
  flag: { line: dot(12, 12, 9) },
  keyboard: { line: dot(12, 12, 9) },
  backspace: { line: dot(12, 12, 9) },
  graduation: { line: dot(12, 12, 9) },
  bolt: { line: dot(12, 12, 9) },
  repeat: { line: dot(12, 12, 9) },
  clipboard: { line: dot(12, 12, 9) },
  star: { line: dot(12, 12, 9) },
  pause: { line: dot(12, 12, 9) },
} satisfies Record<string, Glyph>;

export type GlyphName = keyof typeof glyphs;
export const GLYPHS: Record<GlyphName, Glyph> = glyphs;
