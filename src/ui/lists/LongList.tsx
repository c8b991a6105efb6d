import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import type { ComponentRef, Ref, RefObject } from 'react';
import { View, type ViewProps } from 'react-native';
import { useReadingOrder } from '#/platform/focus/reading-order';
import { Refresh } from './Refresh';

export type LongListRef<Row> = FlashListRef<Row>;

export type LongListProps<Row> = Omit<FlashListProps<Row>, 'onRefresh' | 'refreshControl'> & {
  ref?: Ref<LongListRef<Row>>;
  /** Makes the list one that can be pulled down; the indicator shows until the promise settles. */
  onRefresh?: () => unknown;
};

type CellProps = ViewProps & { ref: RefObject<ComponentRef<typeof View> | null>; index: number };

/**
 * A row may be measured when the list has become too short for it, as while somebody types what they look for. The list
 * library throws then, and an error while measuring would end the app.
 */
function Cell({ ref, index, onLayout, ...rest }: CellProps) {
  useReadingOrder(ref, index);
  const measure: ViewProps['onLayout'] = (event) => {
    try {
      onLayout?.(event);
    } catch {
      // The row is gone: its size no longer matters.
    }
  };
  return <View {...rest} ref={ref} onLayout={measure} />;
}

/**
 * A list that keeps only what is in view and gives its rows to new items: a row's own state must follow its item.
 * It needs a parent with a height. Where rows differ in kind, `getItemType` tells them apart.
 */
export function LongList<Row>({ onRefresh, refreshing, ...rest }: LongListProps<Row>) {
  return (
    <FlashList
      keyboardShouldPersistTaps="handled"
      // As much as on a phone: a browser would draw twice that beyond the window, all anew when a page is added above.
      drawDistance={250}
      CellRendererComponent={Cell}
      {...rest}
      refreshControl={onRefresh && <Refresh onRefresh={onRefresh} refreshing={refreshing} />}
    />
  );
}
