// The design's data: colours by what they are for, and every size, in dp. Views take colours from `useTheme().c`.

export const dark = {
  bg: '#0c0d11',
  surface: '#131519',
  fill: '#1c1e22',
  line: '#232529',
  hover: '#24262a',
  border: '#2c2e32',
  border2: '#36383c',
  active: '#2e3034',
  text: '#f4f5f7',
  textHi: '#ffffff',
  text2: '#d0d1d4',
  muted: '#abaeb3',
  muted2: '#96989d',
  muted3: '#8d9095',
  placeholder: '#8d9095',
  lime: '#d6f558',
  limeH: '#f3f55d',
  limeInk: '#16170c',
  accentFg: '#d6f558',
  limeGlow: 'rgba(214, 245, 88, 0.2)',
  limeTint: 'rgba(0, 0, 0, 0.08)',
  limeInk2: 'rgba(22, 23, 12, 0.72)',
  lesBg: '#313867',
  lesBd: '#4f5aac',
  lesFg: '#f1f4ff',
  infoBg: '#20243c',
  infoBd: '#3e4783',
  infoFg: '#b5c5ff',
  chipBg: '#2b3259',
  chipFg: '#c2d2ff',
  avBg: '#3b4372',
  avFg: '#e8edff',
  moveBg: '#3a230b',
  warnBg: '#3a230b',
  warnBd: '#975800',
  warnFg: '#ffc577',
  dangerBg: '#421c19',
  dangerBd: '#742e2b',
  dangerFg: '#ffa89f',
  band: '#003e2f',
  bandFg: '#cefaeb',
  todayCol: '#18191d',
  avail: '#112821',
  scrim: 'rgba(0, 0, 0, 0.5)',
  okBg: '#0f3527',
  okBd: '#1f7a55',
  okFg: '#7ef0b8',
  pendBg: '#38213e',
  pendBd: '#8b4a9a',
  pendFg: '#f1bafe',
  flame: '#ff9b3d',
  flameBg: '#3a2210',
  gold: '#ffd166',
  limeBd: '#d6f558',
};

export type Palette = typeof dark;
export type ColorKey = keyof Palette;

export const light: Palette = {
  bg: '#f6f7f9',
  surface: '#ffffff',
  fill: '#f3f4f6',
  line: '#e5e6e9',
  hover: '#eff0f2',
  border: '#dddee1',
  border2: '#d0d1d4',
  active: '#e8e9ec',
  text: '#181b20',
  textHi: '#0b0d13',
  text2: '#2b2e34',
  muted: '#52555b',
  muted2: '#696c72',
  muted3: '#6b6e74',
  placeholder: '#6b6e74',
  lime: '#cbee45',
  limeH: '#e0e132',
  limeInk: '#262605',
  accentFg: '#5d6c00',
  limeGlow: 'rgba(150, 185, 40, 0.28)',
  limeTint: 'rgba(0, 0, 0, 0.08)',
  limeInk2: 'rgba(38, 38, 5, 0.72)',
  lesBg: '#dee6ff',
  lesBd: '#8f9eef',
  lesFg: '#272783',
  infoBg: '#eef3ff',
  infoBd: '#c5cff9',
  infoFg: '#3d43a8',
  chipBg: '#e2eaff',
  chipFg: '#33379b',
  avBg: '#d4dcff',
  avFg: '#30358b',
  moveBg: '#ffeccf',
  warnBg: '#ffeccf',
  warnBd: '#dc9242',
  warnFg: '#914700',
  dangerBg: '#ffedeb',
  dangerBd: '#f2a7a1',
  dangerFg: '#b02a2d',
  band: '#caf7e7',
  bandFg: '#004334',
  todayCol: '#eef1f7',
  avail: '#e0faf1',
  scrim: 'rgba(20, 20, 32, 0.35)',
  okBg: '#e3f8ee',
  okBd: '#7fd3a9',
  okFg: '#0d6b43',
  pendBg: '#fdebff',
  pendBd: '#cf8fde',
  pendFg: '#7c298e',
  flame: '#e36a00',
  flameBg: '#fff0e0',
  gold: '#8a6200',
  limeBd: '#7d9617',
};

/** The live room and the image viewer stay dark in both themes. */
export const roomPalette = {
  bg: '#0c0d11',
  stage: '#15171c',
  text: '#ffffff',
  text2: 'rgba(255, 255, 255, 0.85)',
  muted: 'rgba(255, 255, 255, 0.6)',
  muted2: 'rgba(255, 255, 255, 0.4)',
  tool: 'rgba(255, 255, 255, 0.12)',
  toolBorder: 'rgba(255, 255, 255, 0.25)',
  scrim: 'rgba(12, 13, 17, 0.82)',
  dim: 'rgba(12, 13, 17, 0.55)',
  viewer: '#08090c',
  video: '#000000',
  lime: '#d6f558',
  limeInk: '#16170c',
  limeFaint: 'rgba(214, 245, 88, 0.14)',
  over: '#ffb4a8',
  qualityExcellent: '#8ee66c',
  qualityGood: '#d6f558',
  qualityPoor: '#ffb020',
  qualityLost: '#ff5f57',
  danger: '#ffa89f',
  dangerBg: '#421c19',
  dangerBd: '#742e2b',
};

/** The logo's own colours: the gradient of its mark, and the dot after the name. */
export const brand = { aurora: ['#d6f558', '#a8ec84', '#7df3d8'], dot: '#9ee85a' } as const;

export const space = { xs: 4, sm: 8, md: 12, lg: 16, xl: 20, xxl: 24 };

export const radius = {
  badge: 5,
  inpill: 7,
  field: 9,
  tile: 10,
  panel: 12,
  bubble: 14,
  card: 16,
  tileLg: 20,
  hero: 24,
  bubbleTail: 4,
};

export const fontSize = {
  micro: 11,
  label: 12,
  caption: 13,
  helper: 13.5,
  body: 15,
  row: 16,
  section: 17,
  title: 18,
  screen: 22,
  hero: 26,
  display: 30,
  displayLg: 34,
};

export type TextVariant = keyof typeof fontSize;

/** How far a text follows the reader's own font size. */
export const fontScaleCap: Record<TextVariant, number> = {
  micro: 1.4,
  label: 1.4,
  caption: 1.6,
  helper: 2,
  body: 2,
  row: 2,
  section: 1.6,
  title: 1.6,
  screen: 1.6,
  hero: 1.4,
  display: 1.4,
  displayLg: 1.3,
};

export const height = { chip: 24, btnSm: 36, iconBtn: 44, field: 44, row: 48, btnLg: 52 };

/** Emoji in the keyboard, alone in a message, and the "+3" over the last image of a grid. */
export const glyph = { emoji: 26, emojiMessage: 34, overlayCount: 22 };

export const nav = { railWide: 202, railNarrow: 54, bottomBar: 56 };

const BODY_FACES: Record<number, string> = {
  500: 'Inter_500Medium',
  600: 'Inter_600SemiBold',
  700: 'Inter_700Bold',
  800: 'Inter_800ExtraBold',
};

const DISPLAY_FACES: Record<number, string> = {
  500: 'InstrumentSans_500Medium',
  600: 'InstrumentSans_600SemiBold',
};

// Android finds a weight by the name of its own face, so no style sets `fontWeight`.
export const font = (weight = 400) => BODY_FACES[weight] ?? 'Inter_400Regular';
export const display = (weight = 700) => DISPLAY_FACES[weight] ?? 'InstrumentSans_700Bold';
/** The face of code. */
export const MONO = 'monospace';
