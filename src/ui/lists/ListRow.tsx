import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { useFontScale } from '#/platform/reading/font-scale';
import { CheckMark } from '../controls/Checkbox';
import { Pressable } from '../controls/Pressable';
import { useIsSending } from '../form';
import { Icon } from '../icons/Icon';
import { sentences } from '../text/sentences';
import { Text } from '../text/Text';
import { WithEnd } from '../text/WithEnd';
import { height, radius, space, useTheme } from '../theme';

type ListRowProps = {
  title: ReactNode;
  subtitle?: ReactNode;
  /** What a row that can be pressed is called, if not by its texts. */
  label?: string;
  left?: ReactNode;
  right?: ReactNode;
  /** The same for what is laid out in another way below the texts. */
  renderRight?: (isBelow: boolean) => ReactNode;
  /** What the texts need beside `right`, which else goes below them. */
  textWidth?: number;
  /** What stands at the right, for those who only hear a row that can be pressed. */
  rightLabel?: string;
  onPress?: () => void;
  /** Makes it a row to pick, one of many. */
  checked?: boolean;
  chevron?: boolean;
  /** What the last press began is still going on. */
  busy?: boolean;
  /** Another row has to be done first. */
  disabled?: boolean;
  /** The last row of a group has no divider. */
  last?: boolean;
};

const isText = (node: ReactNode): node is string => typeof node === 'string' && node !== '';

export function ListRow({
  title,
  subtitle,
  label,
  left,
  right,
  renderRight,
  rightLabel,
  textWidth,
  onPress,
  checked,
  chevron,
  busy,
  disabled = busy,
  last,
}: ListRowProps) {
  const { c } = useTheme();
  const isLocked = useIsSending() && checked !== undefined;
  const look: ViewStyle = {
    borderBottomWidth: last ? 0 : 1,
    borderBottomColor: c.line,
    // Large type needs the room: "17:00–18:00" stays whole beside a date.
    gap: useFontScale() < 1.4 ? space.md : space.sm,
  };
  const content = (
    <>
      {checked !== undefined && <CheckMark checked={checked} />}
      {left && <View>{left}</View>}
      <WithEnd
        end={right && <View style={styles.end}>{right}</View>}
        renderEnd={renderRight}
        textWidth={textWidth}
        style={styles.texts}
      >
        <Text variant="row" numberOfLines={2}>
          {title}
        </Text>
        {subtitle != null && subtitle !== '' && (
          // One picks by what stands here: then it is shown whole.
          <Text variant="caption" tone="muted" numberOfLines={checked === undefined ? 2 : undefined}>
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
      <View accessible style={[styles.row, look]}>
        {content}
      </View>
    );
  }
  return (
    <Pressable
      role={checked === undefined ? 'button' : 'checkbox'}
      aria-checked={checked}
      aria-label={label ?? (isText(title) ? sentences(...[title, subtitle, rightLabel].filter(isText)) : undefined)}
      aria-busy={busy}
      disabled={disabled || isLocked}
      onPress={onPress}
      style={[styles.row, look, disabled && !busy && { opacity: 0.5 }]}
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
  row: { flexDirection: 'row', alignItems: 'center', minHeight: height.row, paddingVertical: 10 },
  // Wider than the row, so that its texts don't touch the edge.
  held: { position: 'absolute', top: 0, bottom: 0, left: -8, right: -8, borderRadius: radius.field },
  texts: { flex: 1 },
  // Below the texts, long words take a second line.
  end: { maxWidth: '100%' },
});
