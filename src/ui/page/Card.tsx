import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Pressable } from '../controls/Pressable';
import type { Named } from '../named';
import { radius, space, useTheme } from '../theme';

const KINDS = {
  card: { borderRadius: radius.card, padding: space.lg },
  panel: { borderRadius: radius.panel, padding: space.md },
  tile: { borderRadius: radius.tile, padding: space.md },
  // A list of rows, which have room of their own above and below.
  rows: { borderRadius: radius.panel, paddingHorizontal: space.md },
} satisfies Record<string, ViewStyle>;

type CardProps = Named & {
  children?: ReactNode;
  /** Makes the whole card a button. */
  onPress?: () => void;
  kind?: keyof typeof KINDS;
  /** The colour of a stripe down the left edge. */
  accent?: string;
  /** False for cards whose content reaches from edge to edge. */
  padded?: boolean;
  style?: StyleProp<ViewStyle>;
};

export function Card({
  children,
  onPress,
  kind = 'card',
  accent,
  padded = true,
  style,
  accessibilityLabel,
}: CardProps) {
  const { c } = useTheme();
  const shape: ViewStyle = {
    backgroundColor: c.surface,
    borderColor: c.line,
    ...KINDS[kind],
    ...(!padded && { padding: undefined }),
  };
  const content = (
    <>
      {accent && <View style={[styles.stripe, { backgroundColor: accent }]} />}
      {children}
    </>
  );

  if (!onPress) return <View style={[styles.card, shape, style]}>{content}</View>;
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel}
      onPress={onPress}
      style={({ pressed }) => [styles.card, shape, pressed && { backgroundColor: c.hover }, style]}
    >
      {content}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { borderWidth: 1, overflow: 'hidden' },
  stripe: { position: 'absolute', left: 0, top: 0, bottom: 0, width: 3, pointerEvents: 'none' },
});
