import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View, type ScrollViewInstance } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import { useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { usePageHold } from '#/platform/window/page-hold';
import type { AvailabilityTemplate, UnavailabilityPeriod } from '#/scheduling/availability/types';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useTopicLabels } from '#/scheduling/topics/queries';
import { useStandstill, type Folding } from '../folding';
import { LessonTile } from '../tiles/LessonTile';
import type { LessonTexts } from './DayColumn';
import { DayColumns } from './DayColumns';
import { DayHeaders } from './DayHeaders';
import { DragArea, type Drop } from './DragArea';
import { PAD_BOTTOM, PAD_TOP, topOf, useGridLayout } from './geometry';
import { HourLabels, Hours } from './Hours';
import { NowLine } from './NowLine';

const FAR_ENOUGH = 60;

/** Turns the page of a calendar by a swipe to the side. */
function usePageSwipe(onSwipe: (pages: 1 | -1) => void) {
  const holdPage = usePageHold();
  // The gesture itself measures from where it became active, 40 px after the start.
  const from = useSharedValue(0);
  return usePanGesture({
    // @ts-expect-error -- an option of the browser that the types hide. The detector's own one gets lost.
    touchAction: 'pan-y',
    activeOffsetX: [-40, 40],
    failOffsetY: [-12, 12],
    onBegin: ({ absoluteX }) => from.set(absoluteX),
    onActivate: () => scheduleOnRN(holdPage, true),
    onDeactivate: ({ absoluteX, canceled }) => {
      scheduleOnRN(holdPage, false);
      const way = absoluteX - from.get();
      if (!canceled && Math.abs(way) > FAR_ENOUGH) scheduleOnRN(onSwipe, way < 0 ? 1 : -1);
    },
  });
}

/** Each page begins at its first hours of work, and keeps its place when it is laid out again. */
function useScrolling(days: readonly Date[], initialTop: number, folding: Folding) {
  const ref = useRef<ScrollViewInstance>(null);
  const place = useRef(initialTop);
  const scrollToPlace = () => {
    folding.place(place.current);
    ref.current?.scrollTo({ y: place.current, animated: false });
  };
  const show = (top: number) => {
    place.current = top;
    scrollToPlace();
  };
  useStandstill(folding, show);
  const showAt = useEffectEvent(show);
  useLayoutEffect(() => {
    if (days.length > 0) showAt(initialTop);
  }, [days, initialTop]);

  return {
    ref,
    // There is nothing to scroll before the day has its height, or while another screen covers it.
    onContentSizeChange: scrollToPlace,
    onScroll: ({ nativeEvent }: { nativeEvent: { contentOffset: { y: number } } }) => {
      place.current = nativeEvent.contentOffset.y;
      folding.scroll(place.current);
    },
  };
}

type Props = Omit<LessonTexts, 'topicOf'> & {
  days: readonly Date[];
  /** Midnight. */
  today: number;
  lessons: readonly ScheduledLesson[];
  timeOff: readonly UnavailabilityPeriod[];
  templates: readonly AvailabilityTemplate[];
  folding: Folding;
  /** Where a page first shows. */
  initialMinute: number;
  showHeaders?: boolean;
  onSelect: (lesson: ScheduledLesson) => void;
  onCreateAt: (start: Date) => void;
  onDrop: (drop: Drop) => void;
  /** 1 asks for the next page, −1 for the one before. */
  onSwipe: (pages: 1 | -1) => void;
};

export function CalendarGrid({
  days,
  today,
  lessons,
  timeOff,
  templates,
  folding,
  initialMinute,
  showHeaders = true,
  nameOf,
  colorOf,
  onSelect,
  onCreateAt,
  onDrop,
  onSwipe,
}: Props) {
  const { width, setWidth, size, records, tiles, detailed } = useGridLayout({ days, lessons, templates, timeOff });
  const topicOf = useTopicLabels(detailed);
  const todayColumn = days.findIndex((day) => day.getTime() === today);
  const swipe = usePageSwipe(onSwipe);
  const [headersHeight, setHeadersHeight] = useState(0);
  const initialTop = topOf(initialMinute, size.hourHeight);
  const scrolling = useScrolling(days, initialTop, folding);

  return (
    <GestureDetector gesture={swipe}>
      <View {...folding.hands} style={{ flex: 1 }} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
        {showHeaders && width > 0 && (
          <DayHeaders
            records={records}
            columnWidth={size.columnWidth}
            today={today}
            place={folding.below}
            onHeight={setHeadersHeight}
          />
        )}
        <ScrollView
          {...scrolling}
          scrollEventThrottle={32}
          showsVerticalScrollIndicator={false}
          overScrollMode="never"
          bounces={false}
        >
          <View style={[styles.content, { paddingTop: PAD_TOP + folding.room + (showHeaders ? headersHeight : 0) }]}>
            <HourLabels hourHeight={size.hourHeight} />
            {width > 0 && (
              <DragArea
                days={days}
                tiles={tiles}
                size={size}
                onDrop={onDrop}
                renderTile={(tile) => (
                  <LessonTile
                    {...tile}
                    left={0}
                    top={0}
                    name={nameOf(tile.lesson)}
                    topic={topicOf(tile.lesson)}
                    color={colorOf(tile.lesson)}
                    dragging
                  />
                )}
              >
                <Hours records={records} size={size} today={today} />
                {todayColumn >= 0 && <NowLine part="line" column={todayColumn} size={size} />}
                <DayColumns
                  records={records}
                  tiles={tiles}
                  size={size}
                  todayColumn={todayColumn}
                  initialTop={initialTop}
                  nameOf={nameOf}
                  topicOf={topicOf}
                  colorOf={colorOf}
                  onSelect={onSelect}
                  onCreateAt={onCreateAt}
                />
                {todayColumn >= 0 && <NowLine part="dot" column={todayColumn} size={size} />}
              </DragArea>
            )}
          </View>
        </ScrollView>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  content: { flexDirection: 'row', paddingBottom: PAD_BOTTOM },
});
