// What all widgets are made of. Android's package calls these functions itself, so there is no React around them: no
// hooks, and none of what the React Compiler would add.

'use no memo';
import type { ReactNode } from 'react';
import { fontScale } from '#/platform/reading/font-scale';
import { FlexWidget, TextWidget } from '#/platform/system/home-widgets';
import { font } from '#/ui/tokens';
import { STALE_TEXT } from '../plans/time';

const SCHEME = 'app.pelvan://';

/** Where a tap on a widget leads: the app opens the screen of that address. */
export const widgetLinks = {
  home: SCHEME,
  lessons: `${SCHEME}lessons`,
  proposals: `${SCHEME}lessons?inbox=1`,
  messages: `${SCHEME}messages`,
  /** A lesson without an id is found in its day. */
  lesson: ({ lessonId, startsAt }: { lessonId: string | null; startsAt: string }) =>
    lessonId ? `${SCHEME}lessons/${lessonId}` : `${SCHEME}lessons?at=${encodeURIComponent(startsAt)}`,
};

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

/** A widget can't grow with its texts: beyond this they would be cut. */
const LARGEST_TYPE = 1.3;
/** What everybody can read as it is. */
const LARGE = 20;

export const scaled = (size: number) => size * Math.min(fontScale(), LARGEST_TYPE);

type WordsProps = { text: string; size?: number; weight?: 500 | 600 | 700; color?: WidgetColor; lines?: number };

export const Words = ({ text, size = 12, weight = 500, color = 'text', lines = 1 }: WordsProps) => (
  <TextWidget
    text={text}
    maxLines={lines}
    truncate="END"
    allowFontScaling={false}
    style={{ color: widgetPalette[color], fontFamily: font(weight), fontSize: size > LARGE ? size : scaled(size) }}
  />
);

/** What opens an address. A picture has no words for a screen reader: the label tells what it shows. */
export const opens = (uri: string, label: string) => ({
  clickAction: 'OPEN_URI',
  clickActionData: { uri },
  accessibilityLabel: label,
});

type FrameProps = { link?: string; label: string; children: ReactNode[] };

/** Fills the widget; its children stand from top to bottom. What is left out must not leave a gap. */
export const Frame = ({ link = widgetLinks.home, label, children }: FrameProps) => (
  <FlexWidget
    {...opens(link, label)}
    style={{
      width: 'match_parent',
      height: 'match_parent',
      justifyContent: 'space-between',
      padding: 12,
      backgroundColor: widgetPalette.bg,
      borderWidth: 1,
      borderColor: widgetPalette.line,
      borderRadius: 20,
    }}
  >
    {children.filter(Boolean)}
  </FlexWidget>
);

/** Where there is no room for both, the start is cut. */
export const Row = ({ start, end }: { start: ReactNode; end: ReactNode }) => (
  <FlexWidget style={{ width: 'match_parent', flexDirection: 'row', alignItems: 'center', flexGap: 6 }}>
    <FlexWidget style={{ flex: 1 }}>{start}</FlexWidget>
    {end}
  </FlexWidget>
);

export const Label = ({ text }: { text: string }) => (
  <Words text={text.toUpperCase()} size={11} weight={700} color="muted3" />
);

export const Brand = () => (
  <FlexWidget style={{ flexDirection: 'row', alignItems: 'center', flexGap: 4 }}>
    <FlexWidget style={{ width: 8, height: 8, borderWidth: 2, borderColor: widgetPalette.lime, borderRadius: 4 }} />
    <Words text="pelvan" size={11} weight={600} color="muted" />
  </FlexWidget>
);

type ChipProps = { text: string; color: WidgetColor; on: WidgetColor };

export const Chip = ({ text, color, on }: ChipProps) => (
  <FlexWidget style={{ paddingHorizontal: 6, paddingVertical: 2, backgroundColor: widgetPalette[on], borderRadius: 6 }}>
    <Words text={text} size={11} weight={600} color={color} />
  </FlexWidget>
);

export const StaleNote = () => <Words text={STALE_TEXT} size={11} weight={700} color="warnFg" lines={2} />;
