// The icon set: line art on one 24 × 24 grid, with 3 units of air around it and corners rounded by 2.

type Glyph = {
  /** Lines that take the caller's stroke width. */
  line?: string;
  /** Lines with a width of their own: 2, unless `width` says more. */
  bold?: string;
  width?: number;
};

const ring = (x: number, y: number, r: number) =>
  `M${x - r} ${y}a${r} ${r} 0 1 1 ${2 * r} 0a${r} ${r} 0 1 1 ${-2 * r} 0z`;
const box = (x: number, y: number, w: number, h: number, r: number) =>
  `M${x + r} ${y}h${w - 2 * r}a${r} ${r} 0 0 1 ${r} ${r}v${h - 2 * r}a${r} ${r} 0 0 1 ${-r} ${r}h${2 * r - w}a${r} ${r} 0 0 1 ${-r} ${-r}v${2 * r - h}a${r} ${r} 0 0 1 ${r} ${-r}z`;

const FACE = ring(12, 12, 9);
const STRUCK = 'M3.5 3.5l17 17';

const glyphs = {
  // Places
  home: { line: 'M4 10.3 12 3.6l8 6.7V19a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2zM9.5 21v-6.5h5V21' },
  calendar: { line: `${box(3, 5, 18, 16, 2)}M3 9h18M8 3v4M16 3v4` },
  book: { line: 'M5 18.5v-13A2.5 2.5 0 0 1 7.5 3H19v18H7.5a2.5 2.5 0 0 1 0-5H19' },
  graduation: { line: 'M12 5 2 9.6l10 4.6 10-4.6zM6 11.6v4.6c1.5 1.6 3.5 2.4 6 2.4s4.5-.8 6-2.4v-4.6M22 9.6V15' },
  inbox: { line: 'M3 13h5l1.5 3h5l1.5-3h5M6 4.5h12l3 8.5v4.5a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V13z' },
  briefcase: { line: `${box(3, 7.5, 18, 12.5, 2)}M8.5 7.5V6a2 2 0 0 1 2-2h3a2 2 0 0 1 2 2v1.5M3 13h18` },
  archive: { line: `${box(3, 4, 18, 5, 1.5)}M5 9v9a2 2 0 0 0 2 2h10a2 2 0 0 0 2-2V9M10 13h4` },
  database: {
    line: 'M4 6a8 3 0 1 1 16 0a8 3 0 1 1-16 0v12a8 3 0 0 0 16 0V6M4 12a8 3 0 0 0 16 0',
  },

  // People
  user: { line: `${ring(12, 7.5, 4)}M4.5 20.5a7.5 6 0 0 1 15 0` },
  users: {
    line: `${ring(9, 8, 3.6)}M2.5 20a6.5 5.5 0 0 1 13 0M15.5 4.6a3.6 3.6 0 0 1 0 6.8M18.2 14.9a6 5.5 0 0 1 3.3 5.1`,
  },
  userPlus: { line: `${ring(9.5, 8, 3.6)}M3 20a6.5 5.5 0 0 1 13 0M19 7v5M16.5 9.5h5` },
  smile: { line: `${FACE}M8 14a4.7 4.7 0 0 0 8 0M9 9v.8M15 9v.8` },

  // Signs
  plus: { bold: 'M12 5v14M5 12h14' },
  minus: { line: 'M5 12h14' },
  x: { bold: 'M6 6l12 12M18 6 6 18' },
  check: { bold: 'M4.5 12.8l5 5L19.5 7.2', width: 3 },
  checks: { bold: 'M2 12.6 6.4 17l9-9.5M11.2 15.9l1.1 1.1 9.4-9.5' },
  arrowLeft: { bold: 'M20 12H4M10 6l-6 6 6 6' },
  arrowRight: { bold: 'M4 12h16M14 6l6 6-6 6' },
  chevronUp: { bold: 'M6 15l6-6 6 6' },
  chevronDown: { bold: 'M6 9l6 6 6-6' },
  chevronLeft: { line: 'M15 6l-6 6 6 6' },
  chevronRight: { bold: 'M9 6l6 6-6 6' },
  more: { line: ring(12, 5, 1.4) + ring(12, 12, 1.4) + ring(12, 19, 1.4) },
  list: { line: 'M9 6h12M9 12h12M9 18h12M4 6h.01M4 12h.01M4 18h.01' },
  hash: { line: 'M9.7 4 7.3 20M16.7 4l-2.4 16M4.5 9h16M3.5 15h16' },
  swap: { line: 'M7.5 19.5v-15M3.8 8.2l3.7-3.7 3.7 3.7M16.5 4.5v15M12.8 15.8l3.7 3.7 3.7-3.7' },
  flip: { line: 'M4.5 7.5h15M15.8 3.8l3.7 3.7-3.7 3.7M19.5 16.5h-15M8.2 12.8l-3.7 3.7 3.7 3.7' },
  repeat: { line: 'M20 12a8 8 0 1 1-2.3-5.6L20 8.7M20 3.7v5h-5' },
  logout: { bold: 'M10 4H6a2 2 0 0 0-2 2v12a2 2 0 0 0 2 2h4M10 12h11M17 8l4 4-4 4' },
  err: { line: FACE, bold: 'M12 7.5v5M12 16.2v.01' },
  target: { line: FACE + ring(12, 12, 5.2) + ring(12, 12, 1.4) },

  // Time and nature
  clock: { line: FACE, bold: 'M12 7v5l3.2 2' },
  sun: {
    line: `${ring(12, 12, 4)}M12 2.5v2M12 19.5v2M2.5 12h2M19.5 12h2M5.3 5.3l1.4 1.4M17.3 17.3l1.4 1.4M5.3 18.7l1.4-1.4M17.3 6.7l1.4-1.4`,
  },
  moon: { line: 'M20.3 14.3a8.7 8.7 0 1 1-10.6-10.6 7.6 7.6 0 0 0 10.6 10.6z' },
  leaf: { line: 'M20 4c1 9-2.5 14-8.5 14A6.4 6.4 0 0 1 5 11.6C5 6.5 10.5 4.5 20 4zM4 20.5c1.5-4.3 4.5-7.6 9-9.8' },
  bolt: { line: 'M13.3 3 4.8 13.6h6.4L10.4 21l8.8-10.6h-6.5z' },

  // Messages
  message: {
    line: 'M5 4.5h14a2 2 0 0 1 2 2v9a2 2 0 0 1-2 2h-7.5L7 21v-3.5H5a2 2 0 0 1-2-2v-9a2 2 0 0 1 2-2z',
  },
  send: { line: 'M21 3 3 9.6l7.4 4 4 7.4zM21 3 10.4 13.6' },
  bell: { line: 'M6 9.5a6 6 0 0 1 12 0c0 5 2 6.2 2 7.5H4c0-1.3 2-2.5 2-7.5zM10 20.3a2.3 2.3 0 0 0 4 0' },
  bellOff: {
    line: `M8.3 4.8A6 6 0 0 1 18 9.5c0 1.9.3 3.2.7 4.2M6 9.5c0 5-2 6.2-2 7.5h13M10 20.3a2.3 2.3 0 0 0 4 0${STRUCK}`,
  },
  megaphone: {
    line: 'M3.5 10.4 14 5.5v13L3.5 13.6zM6.5 15v3A1.5 1.5 0 0 0 8 19.5h.5A1.5 1.5 0 0 0 10 18v-1.3M17 9.5a3.7 3.7 0 0 1 0 5M19.6 7a7.3 7.3 0 0 1 0 10',
  },
  paperclip: {
    line: 'M20.5 11.3l-8.7 8.6a5.6 5.6 0 0 1-7.9-7.9l8.6-8.6a3.7 3.7 0 0 1 5.3 5.3l-8.6 8.6a1.9 1.9 0 0 1-2.7-2.7l7.9-7.9',
  },
  pin: { line: 'M8.5 3.5h7M9.8 3.5v6L6.5 13v2h11v-2l-3.3-3.5v-6M12 15v6' },
  pinOff: { line: `M8.5 3.5h7M9.8 3.5V6M14.2 3.5v6l3.3 3.5M9.8 9.8 6.5 13v2H15M12 15v6${STRUCK}` },
  link: {
    line: 'M10 13.5a4.6 4.6 0 0 0 6.8.4l2.8-2.8a4.6 4.6 0 0 0-6.5-6.5l-1.5 1.5M14 10.5a4.6 4.6 0 0 0-6.8-.4l-2.8 2.8a4.6 4.6 0 0 0 6.5 6.5l1.5-1.5',
  },

  // Sound and picture
  video: { line: `${box(2.5, 6, 13, 12, 2)}M15.5 10.8l6-3.6v9.6l-6-3.6` },
  camera: {
    line: `M5 7h2.5l1.7-2.4a1.4 1.4 0 0 1 1.1-.6h3.4a1.4 1.4 0 0 1 1.1.6L16.5 7H19a2 2 0 0 1 2 2v9a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V9a2 2 0 0 1 2-2z${ring(12, 13.2, 3.7)}`,
  },
  image: { line: `${box(3, 4, 18, 16, 2)}${ring(8.5, 9.3, 1.6)}M3.5 17.8l5-4.3 3.5 3 4-4 4.7 4.3` },
  mic: { line: `${box(9, 2.8, 6, 11.7, 3)}M5.5 11.5a6.5 6.5 0 0 0 13 0M12 18v3.2M8.5 21.2h7` },
  micOff: {
    line: `M9.2 4.7A3 3 0 0 1 15 5.8v4M9 9v2.5a3 3 0 0 0 4.8 2.4M5.5 11.5a6.5 6.5 0 0 0 10.7 5M18.5 11.5a6.4 6.4 0 0 1-.5 2.5M12 18v3.2M8.5 21.2h7${STRUCK}`,
  },
  speaker: { line: 'M3.5 9.5h3.7L12 5.3v13.4l-4.8-4.2H3.5zM15.5 9a4.5 4.5 0 0 1 0 6M18.3 6.3a8.3 8.3 0 0 1 0 11.4' },
  headphones: {
    line: 'M3.5 18v-5.5a8.5 8.5 0 0 1 17 0V18M3.5 14.5H6A1.5 1.5 0 0 1 7.5 16v3A1.5 1.5 0 0 1 6 20.5h-.5a2 2 0 0 1-2-2zM20.5 14.5H18a1.5 1.5 0 0 0-1.5 1.5v3a1.5 1.5 0 0 0 1.5 1.5h.5a2 2 0 0 0 2-2z',
  },
  play: { line: 'M7 4.5v15L19.5 12z' },
  pause: { line: box(6, 4.5, 4, 15, 1) + box(14, 4.5, 4, 15, 1) },

  // Files and tools
  file: { line: 'M13.5 3H7a2 2 0 0 0-2 2v14a2 2 0 0 0 2 2h10a2 2 0 0 0 2-2V8.5zM13.5 3v5.5H19' },
  download: { line: 'M4 15v3.5a2 2 0 0 0 2 2h12a2 2 0 0 0 2-2V15M12 3.5V15M7.5 10.5 12 15l4.5-4.5' },
  share: { line: 'M4 15v3.5a2 2 0 0 0 2 2h12a2 2 0 0 0 2-2V15M12 15V3.5M7.5 8 12 3.5 16.5 8' },
  trash: {
    line: 'M4 6.5h16M9 6.5V5a1.5 1.5 0 0 1 1.5-1.5h3A1.5 1.5 0 0 1 15 5v1.5M6 6.5l.8 12.6a2 2 0 0 0 2 1.9h6.4a2 2 0 0 0 2-1.9L18 6.5M10 11v5.5M14 11v5.5',
  },
  pencil: { line: 'M4 20l1-4.3L16.2 4.5a2 2 0 0 1 2.8 0l.5.5a2 2 0 0 1 0 2.8L8.3 19zM13.8 6.9l3.3 3.3' },
  search: { line: `${ring(10.5, 10.5, 7)}M15.5 15.5l5.3 5.3` },
  filter: { line: 'M3.5 4.5h17L14 12.5v7l-4-2v-5z' },
  cog: {
    line: `M10.5 5.2l.3-2.6h2.4l.3 2.6 2.3.9 2-1.6 1.7 1.7-1.6 2 .9 2.3 2.6.3v2.4l-2.6.3-.9 2.3 1.6 2-1.7 1.7-2-1.6-2.3.9-.3 2.6h-2.4l-.3-2.6-2.3-.9-2 1.6-1.7-1.7 1.6-2-.9-2.3-2.6-.3v-2.4l2.6-.3.9-2.3-1.6-2 1.7-1.7 2 1.6z${ring(12, 12, 3)}`,
  },
  lock: { line: `${box(5, 10.5, 14, 10.5, 2)}M8 10.5v-3a4 4 0 0 1 8 0v3M12 14.8v2` },
  clipboard: {
    line: `M8.5 5H7a2 2 0 0 0-2 2v12a2 2 0 0 0 2 2h10a2 2 0 0 0 2-2V7a2 2 0 0 0-2-2h-1.5${box(8.5, 3, 7, 4, 1)}M8.8 14l2.3 2.3 4.1-4.3`,
  },
  keyboard: {
    line: `${box(2.5, 5.5, 19, 13, 2)}M6.3 9.3h.01M10 9.3h.01M14 9.3h.01M17.7 9.3h.01M8 12h.01M12 12h.01M16 12h.01M8.5 15h7`,
  },
  backspace: { line: 'M8.5 5H19a2 2 0 0 1 2 2v10a2 2 0 0 1-2 2H8.5l-6-7zM11.5 9.5l5 5M16.5 9.5l-5 5' },

  // Rewards and pastimes
  sparkles: { line: 'M12 2.6Q12 12.6 21.5 9.5Q12 12.6 17.9 20.7Q12 12.6 6.1 20.7Q12 12.6 2.5 9.5Q12 12.6 12 2.6z' },
  star: { line: 'M12 3.3l2.7 5.9 6.4.7-4.7 4.4 1.2 6.4-5.6-3.2-5.6 3.2 1.2-6.4-4.7-4.4 6.4-.7z' },
  flag: { line: 'M5 21V4h15l-3.7 5 3.7 5H5' },
  bulb: { line: 'M9 17.5c0-2-3-3.6-3-7.7a6 6 0 0 1 12 0c0 4.1-3 5.7-3 7.7zM10 21h4' },
  ball: { line: `${FACE}M12 3v18M3 12h18M5.6 5.6a9 9 0 0 1 0 12.8M18.4 5.6a9 9 0 0 0 0 12.8` },
  coffee: {
    line: 'M4 10h12.5v5.5A4.5 4.5 0 0 1 12 20H8.5A4.5 4.5 0 0 1 4 15.5zM16.5 11.5h1a2.8 2.8 0 0 1 0 5.6h-1.3M8 3.2c-1 1.2 1 2 0 3.3M12.3 3.2c-1 1.2 1 2 0 3.3',
  },
  plane: {
    line: 'M12 2.8c1 0 1.7 1.1 1.7 2.6v4.2l7.3 4.2v2.1l-7.3-2.1v4l2.3 1.7v1.7l-4-1.1-4 1.1v-1.7l2.3-1.7v-4L3 15.9v-2.1l7.3-4.2V5.4c0-1.5.7-2.6 1.7-2.6z',
  },
} satisfies Record<string, Glyph>;

export type GlyphName = keyof typeof glyphs;
export const GLYPHS: Record<GlyphName, Glyph> = glyphs;
