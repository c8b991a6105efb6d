import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Pressable } from '../platform/Pressable';
import { Icon } from './Icon';
import { Text } from './Text';
import { height, radius, space, useTheme } from './theme';
import { WithEnd } from './WithEnd';

type ListRowProps = {
  title: ReactNode;
  subtitle?: ReactNode;
  left?: ReactNode;
  right?: ReactNode;
  onPress?: () => void;
  chevron?: boolean;
  /** The last row of a group has no divider. */
  last?: boolean;
  /** Read out in place of the texts, where what stands at the right end matters too. */
  accessibilityLabel?: string;
};

const isText = (node: ReactNode): node is string => typeof node === 'string' && node !== '';

const labelOf = (title: ReactNode, subtitle: ReactNode) =>
  isText(title) ? [title, subtitle].filter(isText).join('. ') : undefined;

export function ListRow({ title, subtitle, left, right, onPress, chevron, last, accessibilityLabel }: ListRowProps) {
  const { c } = useTheme();
  const divider: ViewStyle = { borderBottomWidth: last ? 0 : 1, borderBottomColor: c.line };
  const content = (
    <>
      {left && <View>{left}</View>}
      <WithEnd end={right && <View>{right}</View>} style={styles.texts}>
        <Text variant="row" numberOfLines={2}>
          {title}
        </Text>
        {subtitle != null && subtitle !== '' && (
          <Text variant="caption" tone="muted" numberOfLines={2}>
            {subtitle}
          </Text>
        )}
      </WithEnd>
      {chevron && <Icon name="chevronRight" size={16} color={c.muted3} />}
    </>
  );

  // Without a label of its own, a row that only tells something is read whole, the value at its end too.
  if (!onPress) {
    return (
      <View accessible style={[styles.row, divider]}>
        {content}
      </View>
    );
  }
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel ?? labelOf(title, subtitle)}
      onPress={onPress}
      style={[styles.row, divider]}
    >
      {({ pressed }) => (
        <>
          {pressed && <View style={[styles.held, { backgroundColor: c.hover }]} />}
          {content}
        </>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md, minHeight: height.row, paddingVertical: 10 },
  // Wider than the row, so that its texts don't touch the edge.
  held: { position: 'absolute', top: 0, bottom: 0, left: -8, right: -8, borderRadius: radius.field },
  texts: { flex: 1 },
});
