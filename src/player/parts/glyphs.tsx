// Signs of the players, where the line art of the kit is too light. The text beside each carries its meaning.

import { Circle, Path, Svg } from '#/platform/svg';
import { useTheme } from '#/ui/theme';

type GlyphProps = { size?: number; color?: string | null; strokeWidth?: number };

/** Points. */
export function Bolt({ size = 16, color }: GlyphProps) {
  const { c } = useTheme();
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" aria-hidden>
      <Path d="M14.2 2 4.6 13.4a.9.9 0 0 0 .7 1.5h5.2L9.4 22l10-11.6a.9.9 0 0 0-.7-1.5h-5.4z" fill={color ?? c.gold} />
    </Svg>
  );
}

const REPEAT = 'M4 12a8 8 0 0 1 13.7-5.6L20 8.7M20 4v4.7h-4.7M20 12a8 8 0 0 1-13.7 5.6L4 15.3M4 20v-4.7h4.7';

/** Questions that come back. */
export function Repeat({ size = 16, color, strokeWidth = 2 }: GlyphProps) {
  const { c } = useTheme();
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" {...line(color ?? c.text, strokeWidth)} aria-hidden>
      <Path d={REPEAT} />
    </Svg>
  );
}

/** The daily goal. */
export function Target({ size = 16, color, strokeWidth = 2 }: GlyphProps) {
  const { c } = useTheme();
  const ink = color ?? c.text;
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" {...line(ink, strokeWidth)} aria-hidden>
      <Circle cx={12} cy={12} r={8.5} />
      <Circle cx={12} cy={12} r={4.5} />
      <Circle cx={12} cy={12} r={1} fill={ink} />
    </Svg>
  );
}

/** A question that was reported, or can be. */
export function FlagGlyph({ size = 18, color, filled = false }: GlyphProps & { filled?: boolean }) {
  const { c } = useTheme();
  const ink = color ?? c.muted;
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" {...line(ink, 2)} aria-hidden>
      <Path d="M5 21V4" />
      <Path d="M5 4h11l-2.4 4L16 12H5z" fill={filled ? ink : 'none'} />
    </Svg>
  );
}

const MARKS = {
  ok: { d: 'M13.5 22.8l6 6 11.5-12.6', strokeWidth: 4 },
  bad: { d: 'M15 15l14 14M29 15 15 29', strokeWidth: 4 },
  neutral: {
    d: 'M13 22a9 9 0 0 1 15.4-6.3L31 18.3M31 13v5.3h-5.3M31 22a9 9 0 0 1-15.4 6.3L13 25.7M13 31v-5.3h5.3',
    strokeWidth: 3,
  },
};

type ResultMarkProps = { kind: keyof typeof MARKS; size?: number; bg: string; fg: string };

/** The verdict on a response. */
export function ResultMark({ kind, size = 44, bg, fg }: ResultMarkProps) {
  const { d, strokeWidth } = MARKS[kind] ?? MARKS.neutral;
  return (
    <Svg width={size} height={size} viewBox="0 0 44 44" {...line(fg, strokeWidth)} aria-hidden>
      <Circle cx={22} cy={22} r={22} fill={bg} stroke="none" />
      <Path d={d} />
    </Svg>
  );
}

const line = (stroke: string, strokeWidth: number) =>
  ({ fill: 'none', stroke, strokeWidth, strokeLinecap: 'round', strokeLinejoin: 'round' }) as const;
