import { Children, Fragment, type ReactNode } from 'react';
import {
  Platform,
  StyleSheet,
  Text as NativeText,
  type TextProps as NativeTextProps,
  type TextStyle,
} from 'react-native';
import { useScaledFont, useTextScale } from '#/platform/reading/font-scale';
import { useDotsAtEnds } from '#/platform/reading/line-ends';
import { NAMES_TO_COME } from '#/session/people/name-to-come';
import { display, font, fontScaleCap, fontSize, MONO, useTheme, type ColorKey, type TextVariant } from '../theme';
import { keepWordsIn } from './words';

const TONES = {
  text: 'text',
  hi: 'textHi',
  text2: 'text2',
  muted: 'muted',
  muted2: 'muted2',
  muted3: 'muted3',
  accent: 'accentFg',
  danger: 'dangerFg',
  warn: 'warnFg',
  info: 'infoFg',
} satisfies Record<string, ColorKey>;

/** "inherit" sets no colour: the text around it or the caller's style decides. */
export type TextTone = keyof typeof TONES | 'inherit';
export type TextWeight = 400 | 500 | 600 | 700 | 800;

const WEIGHTS: Record<TextVariant, TextWeight> = {
  micro: 600,
  label: 600,
  caption: 400,
  helper: 400,
  body: 400,
  row: 500,
  section: 600,
  title: 700,
  screen: 600,
  hero: 700,
  display: 700,
  displayLg: 700,
};

type TextProps = NativeTextProps & {
  variant?: TextVariant;
  tone?: TextTone;
  weight?: TextWeight;
  upper?: boolean;
  align?: TextStyle['textAlign'];
  /** It has room for so many lines from the start: what it says may come late, or change. */
  minLines?: number;
};

/** Titles and centred texts don't end in a lone word: their lines have like lengths. */
const BALANCED: TextVariant[] = ['row', 'section', 'title', 'screen', 'hero'];
// Not `textWrap`, which would also let a text of one line break.
const BALANCE = Platform.OS === 'web' && ({ textWrapStyle: 'balance' } as TextStyle);

/** On a phone a text that may shrink breaks a word that is too long. A browser lets it stick out unless told. */
const MAY_SHRINK = Platform.OS === 'web' && { minWidth: 0 };

const UPPER: TextStyle = { textTransform: 'uppercase', letterSpacing: 0.6 };

/** The display family has no regular and no extra bold face. */
const displayFace = (weight: number) => display(weight >= 700 ? 700 : weight >= 600 ? 600 : 500);

/** Sizes of titles. */
const LARGE = 21;

export function typeStyle(variant: TextVariant, weight: number = WEIGHTS[variant]): TextStyle {
  const size = fontSize[variant];
  const large = size >= LARGE;
  return {
    fontSize: size,
    fontFamily: large || variant === 'title' ? displayFace(weight) : font(weight),
    lineHeight: Math.round(size * (large ? 1.15 : 1.4)),
    ...(large && { letterSpacing: -0.4 }),
    ...(variant !== 'body' && variant !== 'helper' && { fontVariant: ['tabular-nums'] }),
  };
}

const hasNameToCome = (part: ReactNode): part is string => typeof part === 'string' && NAMES_TO_COME.test(part);

/** Names that are still to come are grey bars, wherever they stand in a text. */
function withBars(children: ReactNode, color: string): ReactNode {
  if (!(Array.isArray(children) ? children.some(hasNameToCome) : hasNameToCome(children))) return children;
  const bar = { color: 'transparent', backgroundColor: color, borderRadius: 4 };
  return Children.map(children, (part) =>
    hasNameToCome(part)
      ? part.split(NAMES_TO_COME).map((piece, index) =>
          index % 2 === 0 ? (
            piece
          ) : (
            <NativeText key={index} style={bar}>
              {piece}
            </NativeText>
          ),
        )
      : part,
  );
}

/** Android's text knows it by its old name only, of which the browser's one warns. */
const liveRegion = ({ 'aria-live': live }: NativeTextProps) =>
  Platform.OS !== 'web' && live && { accessibilityLiveRegion: live === 'off' ? ('none' as const) : live };

/**
 * In large type a text may take more lines, so that no more of it is cut off than usual. One with a cap of its own
 * stands where room is scarce.
 */
function linesOf({ numberOfLines, maxFontSizeMultiplier }: NativeTextProps, scale: number) {
  return numberOfLines && !maxFontSizeMultiplier ? Math.ceil(numberOfLines * scale) : numberOfLines;
}

/** How many letters of large type fit on a line for certain, in a row or in the title of a page on a phone. */
function widestPiece(size: number, scale: number) {
  const room = size < LARGE ? 210 : 280;
  return scale > 1 ? Math.floor(room / (0.57 * size * scale)) : Infinity;
}

const HIDDEN: TextStyle = { color: 'transparent' };

/** Facts on one or more lines. The "·" between two of them isn't seen where a line ends. */
function Facts({ text, ...rest }: NativeTextProps & { text: string }) {
  const [ends, props] = useDotsAtEnds(text);
  const hidden = ends.split(' ');
  const facts = text.split('·').map((fact, index) => (
    <Fragment key={index}>
      {index > 0 && (hidden.includes(String(index - 1)) ? <NativeText style={HIDDEN}>·</NativeText> : '·')}
      {fact}
    </Fragment>
  ));
  return (
    <NativeText {...props} {...rest}>
      {ends ? facts : text}
    </NativeText>
  );
}

export function Text({
  variant = 'body',
  tone = 'text',
  weight,
  upper,
  align,
  minLines = 0,
  style,
  children,
  ...rest
}: TextProps) {
  const { c } = useTheme();
  const scale = useTextScale();
  const most = rest.maxFontSizeMultiplier ?? fontScaleCap[variant];
  const isBalanced = align === 'center' || BALANCED.includes(variant);
  const look: TextStyle = {
    ...typeStyle(variant, weight),
    ...(isBalanced && BALANCE),
    ...(tone !== 'inherit' && { color: c[TONES[tone] ?? 'text'] }),
    ...(align && { textAlign: align }),
    ...(upper && UPPER),
    ...StyleSheet.flatten(style),
  };
  const room = minLines > 0 && { minHeight: minLines * (look.lineHeight ?? 0) * Math.min(scale, most) };
  const shrinks = Boolean(look.flex || look.flexShrink) && MAY_SHRINK;
  const scaled = useScaledFont(look, most);
  const widest = widestPiece(look.fontSize ?? fontSize[variant], Math.min(scale, most));
  // What people copy, code above all, stays to the letter.
  const isLiteral = rest.selectable || look.fontFamily === MONO;
  const content = withBars(isLiteral ? children : keepWordsIn(children, widest), c.border2);
  // What has markup is content of lessons, where the sign is one of multiplication.
  const hasFacts = typeof children === 'string' && typeof content === 'string' && content.includes('·');
  const props: NativeTextProps = {
    ...rest,
    ...liveRegion(rest),
    numberOfLines: linesOf(rest, scale),
    textBreakStrategy: isBalanced ? 'balanced' : undefined,
    maxFontSizeMultiplier: most,
    style: [shrinks, look, scaled, room],
  };
  return hasFacts && !isLiteral ? <Facts {...props} text={content} /> : <NativeText {...props}>{content}</NativeText>;
}
