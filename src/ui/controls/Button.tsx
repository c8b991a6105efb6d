import { createContext, use, type ReactNode } from 'react';
import { ActivityIndicator, Platform, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useTextScale } from '#/platform/reading/font-scale';
import { useSends } from '../form';
import { Icon, type GlyphName } from '../icons/Icon';
import type { Named } from '../named';
import { Text } from '../text/Text';
import { wordWidth } from '../text/widths';
import { height, radius, space, useTheme, type ColorKey, type TextVariant } from '../theme';
import { Pressable } from './Pressable';

type Look = { bg?: ColorKey; fg: ColorKey; border?: ColorKey; held: ColorKey };

// Android answers a press with a ripple, so there only the primary button changes its background.
const LOOKS = {
  primary: { bg: 'lime', fg: 'limeInk', border: 'limeBd', held: 'limeH' },
  secondary: { bg: 'fill', fg: 'text', border: 'border', held: 'hover' },
  soft: { bg: 'hover', fg: 'text', held: 'active' },
  ghost: { fg: 'text2', held: 'hover' },
  danger: { bg: 'dangerBg', fg: 'dangerFg', border: 'dangerBd', held: 'hover' },
} satisfies Record<string, Look>;

type Size = {
  text: TextVariant;
  icon: number;
  box: ViewStyle;
  reach?: { vertical: number; horizontal: number };
};

const SIZES = {
  sm: {
    text: 'caption',
    icon: 14,
    box: { minHeight: height.btnSm, paddingVertical: 6, paddingHorizontal: 10 },
    reach: { vertical: 6, horizontal: 4 },
  },
  md: { text: 'body', icon: 16, box: { minHeight: height.field, paddingVertical: 8, paddingHorizontal: 14 } },
  lg: { text: 'row', icon: 16, box: { minHeight: height.btnLg, paddingVertical: 8, paddingHorizontal: 20 } },
} satisfies Record<string, Size>;

/** Whether buttons stand below a text, or at its end. */
export const FlushContext = createContext(false);

const BORDER = 1;
const GAP = space.sm;
const MOST_GROWTH = 1.6;

type ButtonProps = Named & {
  id?: string;
  label?: string;
  onPress?: () => void;
  variant?: keyof typeof LOOKS;
  size?: keyof typeof SIZES;
  icon?: GlyphName;
  iconRight?: GlyphName;
  disabled?: boolean;
  /** Its press is being carried out. In a form that means that the form is being sent. */
  loading?: boolean;
  /** What a press is for, as in `Pressable`. */
  quickTaps?: string;
  /** Stretches across the container. */
  block?: boolean;
  /** Stands below a text: without a box, its words begin where the text begins. */
  flush?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export function Button({
  id,
  label,
  accessibilityLabel = label,
  onPress,
  variant = 'secondary',
  size = 'md',
  icon,
  iconRight,
  disabled = false,
  loading = false,
  quickTaps,
  block = false,
  flush = false,
  style,
  children,
}: ButtonProps) {
  const { c } = useTheme();
  useSends(loading);
  const scale = useTextScale();
  const isFlush = use(FlushContext) || flush;
  const look: Look = LOOKS[variant] ?? LOOKS.secondary;
  const { text, icon: iconSize, box, reach }: Size = SIZES[size] ?? SIZES.md;
  const inactive = disabled || loading;
  const ripples = Platform.OS === 'android' && variant !== 'primary';
  const ink = c[look.fg];
  const { paddingHorizontal } = { ...box, ...StyleSheet.flatten(style) };
  const side = Number(paddingHorizontal) + BORDER;
  const words = label ? wordWidth(label, text, scale, MOST_GROWTH) : 0;
  const icons = [icon && iconSize, iconRight && 14].reduce<number>((sum, one) => sum + (one ? one + GAP : 0), 0);

  return (
    <Pressable
      id={id}
      role="button"
      aria-label={accessibilityLabel}
      aria-disabled={inactive}
      aria-busy={loading}
      disabled={inactive}
      quickTaps={quickTaps}
      onPress={onPress}
      hitSlop={
        reach && { top: reach.vertical, bottom: reach.vertical, left: reach.horizontal, right: reach.horizontal }
      }
      android_ripple={ripples ? { color: c.hover } : undefined}
      style={({ pressed }) => [
        styles.button,
        box,
        {
          backgroundColor: pressed && !ripples ? c[look.held] : look.bg && c[look.bg],
          borderColor: look.border ? c[look.border] : 'transparent',
          alignSelf: block ? 'stretch' : 'flex-start',
          // In a row too, such as the footer of a sheet.
          width: block ? '100%' : undefined,
          opacity: inactive ? 0.55 : 1,
          ...(isFlush && variant === 'ghost' ? { marginLeft: -side } : { minWidth: words + icons + 2 * side }),
        },
        style,
      ]}
    >
      {loading ? (
        <ActivityIndicator size={iconSize} color={ink} aria-hidden />
      ) : (
        icon && <Icon name={icon} size={iconSize} strokeWidth={2} color={ink} />
      )}
      {label && (
        <Text
          variant={text}
          weight={600}
          tone="inherit"
          align="center"
          maxFontSizeMultiplier={MOST_GROWTH}
          style={{ color: ink, flexShrink: 1 }}
        >
          {label}
        </Text>
      )}
      {children && <View>{children}</View>}
      {iconRight && <Icon name={iconRight} size={14} strokeWidth={2} color={ink} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: GAP,
    borderWidth: BORDER,
    borderRadius: radius.panel,
    overflow: 'hidden',
  },
});
