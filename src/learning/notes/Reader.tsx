import type { ReactElement, ReactNode, Ref } from 'react';
import { View } from 'react-native';
import { LongList, Screen, type LongListRef } from '#/ui';
import { space } from '#/ui/theme';

type Frame = {
  /** Where the note belongs. */
  kicker: string;
  title: string;
  action?: ReactNode;
  onBack: () => void;
  children: ReactNode;
};

/** The page that a note is read on. */
export const Reader = ({ kicker, title, action, onBack, children }: Frame) => (
  <Screen layout="fixed" maxWidth={720} title={title} subtitle={kicker} action={action} onBack={onBack}>
    {children}
  </Screen>
);

type Rows<Row> = {
  ref?: Ref<LongListRef<Row>>;
  rows: readonly Row[];
  keyOf: (row: Row, place: number) => string;
  render: (row: Row) => ReactElement;
  head?: ReactElement;
  foot?: ReactElement;
  start?: number;
  /** Told of the first row in view. */
  onMove?: (place: number) => void;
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
