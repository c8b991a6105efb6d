/** The same on every home screen, whatever theme the phone or the app has. */
export const widgetPalette = {
  bg: '#131519',
  line: '#232529',
  text: '#f4f5f7',
  hi: '#ffffff',
  muted: '#abaeb3',
  muted3: '#8d9095',
  lime: '#d6f558',
  limeInk: '#16170c',
  band: '#003e2f',
  bandFg: '#cefaeb',
  chipBg: '#2b3259',
  chipFg: '#c2d2ff',
  warnBg: '#3a230b',
  warnFg: '#ffc577',
} as const;

export type WidgetColor = keyof typeof widgetPalette;
