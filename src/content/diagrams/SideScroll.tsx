import { useEffect, useRef, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type ScrollViewInstance } from 'react-native';
import { EdgeFade } from '#/ui';
import { useEndFade } from '#/ui/page/end-fade';

/** Holds a drawing that is wider than the screen, scrolled on by `start` at first. */
export function SideScroll({ start, children }: { start: number; children: ReactNode }) {
  const { hasMore, onLayout, scroller } = useEndFade();
  const view = useRef<ScrollViewInstance>(null);
  useEffect(() => {
    if (start > 0) view.current?.scrollTo({ x: start, animated: false });
  }, [start]);
  return (
    <View style={styles.frame} onLayout={onLayout}>
      <ScrollView ref={view} {...scroller} showsHorizontalScrollIndicator>
        {children}
      </ScrollView>
      {hasMore && <EdgeFade edge="right" />}
    </View>
  );
}

const styles = StyleSheet.create({ frame: { alignSelf: 'stretch' } });
