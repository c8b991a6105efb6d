import { StyleSheet } from 'react-native';
import { Path, Svg } from '#/platform/svg';
import { useTheme } from '../theme';
import { GLYPHS, type GlyphName } from './glyphs';

export type { GlyphName };

type IconProps = {
  name: GlyphName;
  size?: number;
  color?: string;
  /** In units of the 24 × 24 box, for the lines that have no width of their own. */
  strokeWidth?: number;
  fill?: string;
};

/** Decoration only: the control that holds it carries the name for screen readers. */
export function Icon({ name, size = 18, color, strokeWidth = 1.8, fill = 'none' }: IconProps) {
  const { c } = useTheme();
  const { line, bold, width = 2 } = GLYPHS[name] ?? {};
  return (
    <Svg
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill={fill}
      stroke={color ?? c.text}
      strokeWidth={strokeWidth}
      strokeLinecap="round"
      strokeLinejoin="round"
      aria-hidden
      style={styles.icon}
    >
      {line && <Path d={line} />}
      {bold && <Path d={bold} strokeWidth={width} />}
    </Svg>
  );
}

// A long text beside it takes no room from it.
const styles = StyleSheet.create({ icon: { flexShrink: 0 } });
