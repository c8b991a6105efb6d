import type { ReactElement, ReactNode, Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { IconButton, LongList, Screen, Text, useFontScale, type LongListRef } from '#/ui';
import { space, useTheme } from '#/ui/theme';

type Frame = {
  /** Where the note belongs. */
  kicker: string;
  title: string;
  action?: ReactNode;
  onBack: () => void;
  children: ReactNode;
};

const LARGE_TYPE = 1.4;

/** The page that a note is read on. Its head is a single row: the room is for the note. */
export function Reader({ kicker, title, action, onBack, children }: Frame) {
  const { c } = useTheme();
  // Large type needs the window for the note itself.
  const isLarge = useFontScale() >= LARGE_TYPE;
  return (
    <Screen layout="fixed" maxWidth={720}>
      <View style={[styles.head, { borderBottomColor: c.line }]}>
        <View style={styles.back}>
          <IconButton icon="chevronLeft" label="Wróć do lekcji" ghost onPress={onBack} />
        </View>
        <View style={styles.texts}>
          {!isLarge && (
            <Text variant="caption" tone="muted" numberOfLines={1}>
              {kicker}
            </Text>
          )}
          <Text variant="row" tone="hi" weight={600} role="heading" aria-level={1} numberOfLines={1}>
            {title}
          </Text>
        </View>
        {action}
      </View>
      {children}
    </Screen>
  );
}

type Rows<Row> = {
  ref?: Ref<LongListRef<Row>>;
  rows: readonly Row[];
  keyOf: (row: Row, index: number) => string;
  render: (row: Row) => ReactElement;
  head?: ReactElement;
  foot?: ReactElement;
  start?: number;
  /** Told of the first row in view. */
  onMove?: (index: number) => void;
};

/** A note of any length: only what is near the window is drawn. */
export function ReaderRows<Row>({ ref, rows, keyOf, render, head, foot, start, onMove }: Rows<Row>) {
  return (
    <LongList
      ref={ref}
      data={[...rows]}
      keyExtractor={keyOf}
      renderItem={({ item }) => <View style={{ paddingBottom: space.md }}>{render(item)}</View>}
      ListHeaderComponent={head}
      ListFooterComponent={foot}
      initialScrollIndex={start || undefined}
      onViewableItemsChanged={({ viewableItems: [first] }) => first && onMove?.(first.index ?? 0)}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ paddingBottom: space.xxl }}
    />
  );
}

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    marginBottom: space.md,
    paddingVertical: space.xs,
    borderBottomWidth: 1,
  },
  // The chevron, not its invisible button, lines up with the note.
  back: { marginLeft: -10 },
  texts: { flex: 1 },
});
