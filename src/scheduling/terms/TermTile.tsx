import { StyleSheet, View } from 'react-native';
import { Icon, Pressable, Text } from '#/ui';
import { fmtDayRange, fmtDayShort, fmtTime } from '#/ui/dates';
import { useIsSending } from '#/ui/form';
import { height, space, useTheme } from '#/ui/theme';
import type { GroupedTerm } from './rules';

type Props = {
  term: GroupedTerm;
  on: boolean;
  /** Names the day too, for a tile that stands outside its day. */
  withDay?: boolean;
  onPress: () => void;
};

export function TermTile({ term: { startsAt, endsAt, recommended }, on, withDay = false, onPress }: Props) {
  const { c } = useTheme();
  const isSending = useIsSending();
  const ink = on ? c.limeInk : c.lesFg;
  return (
    <Pressable
      role="button"
      aria-label={`Wybierz termin ${fmtDayRange(startsAt, endsAt)}${recommended ? ', polecany' : ''}`}
      aria-pressed={on}
      accessibilityState={{ selected: on }}
      aria-disabled={isSending}
      disabled={isSending}
      onPress={onPress}
      style={[
        styles.tile,
        { backgroundColor: on ? c.lime : c.lesBg, borderColor: on ? c.lime : c.lesBd },
        isSending && { opacity: 0.6 },
      ]}
    >
      {withDay && (
        <Text variant="label" tone="inherit" style={{ color: ink }}>
          {fmtDayShort(startsAt)}
        </Text>
      )}
      <View style={styles.time}>
        {recommended && !withDay && <Icon name="star" size={14} strokeWidth={2} color={ink} fill={ink} />}
        <Text variant="caption" weight={on ? 700 : 600} tone="inherit" style={{ color: ink, fontSize: 14 }}>
          {fmtTime(startsAt)}
        </Text>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tile: {
    minWidth: 76,
    minHeight: height.iconBtn,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: space.xs,
    paddingHorizontal: space.sm,
    borderWidth: 1,
    borderRadius: 999,
  },
  time: { flexDirection: 'row', alignItems: 'center', gap: space.xs },
});
