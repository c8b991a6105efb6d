import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View, type ScrollViewInstance } from 'react-native';
import { useReducedMotion } from '../../platform/reading/motion';
import { ChoiceChip, EdgeFade } from '../../ui';
import { dayChipLabel } from './rules';

const END_TOLERANCE = 4;

/** The day before it stays in part, to show that there is one. */
const leadTo = (place: number) => Math.max(0, place - 24);

type Props = { days: readonly string[]; shown: string; onShow: (day: string) => void };

/** The days to choose from, on one line that scrolls sideways and keeps the shown day in view. */
export function DayStrip({ days, shown, onShow }: Props) {
  const reduced = useReducedMotion();
  const strip = useRef<ScrollViewInstance>(null);
  const places = useRef(new Map<string, number>());
  const reach = useRef({ visible: 0, content: 0, offset: 0 });
  const [hasMore, setHasMore] = useState(false);

  const measure = (measured: Partial<typeof reach.current>) => {
    Object.assign(reach.current, measured);
    const { visible, content, offset } = reach.current;
    setHasMore(content - visible - offset > END_TOLERANCE);
  };

  useEffect(() => {
    const place = places.current.get(shown);
    if (place !== undefined) strip.current?.scrollTo({ x: leadTo(place), animated: !reduced });
  }, [shown, reduced]);

  const keepPlace = (day: string, place: number) => {
    const isFirst = !places.current.has(day);
    places.current.set(day, place);
    if (isFirst && day === shown) strip.current?.scrollTo({ x: leadTo(place), animated: false });
  };

  return (
    <View>
      <ScrollView
        ref={strip}
        role="toolbar"
        aria-label="Dzień"
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        scrollEventThrottle={64}
        onLayout={({ nativeEvent }) => measure({ visible: nativeEvent.layout.width })}
        onContentSizeChange={(content) => measure({ content })}
        onScroll={({ nativeEvent }) => measure({ offset: nativeEvent.contentOffset.x })}
        contentContainerStyle={styles.days}
      >
        {days.map((day) => (
          <View key={day} onLayout={({ nativeEvent }) => keepPlace(day, nativeEvent.layout.x)}>
            <ChoiceChip label={dayChipLabel(day)} selected={day === shown} onPress={() => onShow(day)} />
          </View>
        ))}
      </ScrollView>
      {hasMore && <EdgeFade edge="right" />}
    </View>
  );
}

const styles = StyleSheet.create({ days: { gap: 6 } });
