/*
 * Draws a row with the title of the shown days, the way back to today, paging, availability and a
 * new lesson. It keeps no state: days and hasToday shape the title, and each press goes straight
 * to a callback.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Button, IconButton, Text } from '../../ui';
import { height, space, useWindowClass } from '../../ui/theme';
import { titleOf } from './rules';

type Props = {
  days: readonly Date[];
  /**
   * Chooses between two forms of the same hint: a small "Dziś" above the title when today is in
   * view, a "Dziś" button beside it when not. Pressing the title calls onToday in both cases.
   */
  hasToday: boolean;
  onToday: () => void;
  /** Turns to the next page (1) or the one before (−1). */
  onTurn: (pages: 1 | -1) => void;
  onAvailability: () => void;
  onCreate: () => void;
};

/**
 * The title may take two lines only on a phone and only while today is out of view, because the
 * small "Dziś" otherwise uses the line above it.
 */
export function TitleBar({ days, hasToday, onToday, onTurn, onAvailability, onCreate }: Props) {
  const { rail } = useWindowClass();
  // A phone has little room beside the buttons: they stand closer, and a title of two months is set smaller.
  const size = rail ? height.iconBtn : 40;
  // Compares the months of the first and last day: 27 January to 2 February gives 0 and 1, so the
  // title is long. With no days both sides are undefined and it counts as short.
  const isLong = !rail && days[0]?.getMonth() !== days.at(-1)?.getMonth();

  return (
    <View style={[styles.row, { gap: rail ? space.sm : space.xs }]}>
      <Pressable role="button" aria-label="Wróć do dziś" onPress={onToday} style={styles.title}>
        {hasToday && (
          <Text variant="micro" upper tone="accent">
            Dziś
          </Text>
        )}
        <Text
          variant={rail ? 'screen' : isLong ? 'caption' : 'section'}
          weight={600}
          tone="hi"
          numberOfLines={rail || hasToday ? 1 : 2}
          style={!rail && styles.tight}
        >
          {titleOf(days)}
        </Text>
      </Pressable>
      {!hasToday && <Button size="sm" label="Dziś" onPress={onToday} style={styles.today} />}
      <IconButton icon="chevronLeft" label="Wcześniej" size={size} onPress={() => onTurn(-1)} />
      <IconButton icon="chevronRight" label="Później" size={size} onPress={() => onTurn(1)} />
      <IconButton icon="clock" label="Dostępność" size={size} onPress={onAvailability} />
      <IconButton icon="plus" label="Nowa lekcja" size={size} primary onPress={onCreate} />
    </View>
  );
}

/**
 * The title takes the width that the buttons leave and stays at least 44 high for the finger, even
 * with a single line. The tight line height is used only on a phone, where two lines must fit.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, minHeight: 44, justifyContent: 'center' },
  tight: { lineHeight: 20 },
  today: { alignSelf: 'center' },
});
