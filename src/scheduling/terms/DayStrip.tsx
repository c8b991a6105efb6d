import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View, type ScrollViewInstance } from 'react-native';
import { useReducedMotion } from '#/platform/reading/motion';
import { ChoiceChip, EdgeFade, useEndFade } from '#/ui';
import { dayChipLabel } from './rules';

/** Part of the day before stays in view, to show that there is one. */
const leadTo = (place: number) => Math.max(0, place - 24);

type Props = { days: readonly string[]; shown: string; onShow: (day: string) => void };

/** The days to choose from, on one line that scrolls sideways and keeps the shown day in view. */
export function DayStrip({ days, shown, onShow }: Props) {
  const reduced = useReducedMotion();
  const strip = useRef<ScrollViewInstance>(null);
  const places = useRef(new Map<string, number>());
  const { hasMore, onLayout, scroller } = useEndFade();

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
    <View onLayout={onLayout}>
      <ScrollView
        {...scroller}
        ref={strip}
        // Its days take the focus.
        tabIndex={undefined}
        role="toolbar"
        aria-label="Dzień"
        keyboardShouldPersistTaps="handled"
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
