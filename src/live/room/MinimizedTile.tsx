import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import { useFocusHere } from '#/platform/focus/focus';
import { VideoTrack } from '#/platform/media/VideoTrack';
import { usePageHold } from '#/platform/window/page-hold';
import { initialsOf } from '#/session/people/initials';
import { Avatar, Pressable, useWindowInsets } from '#/ui';
import { nav, radius, roomPalette, space, useWindowClass } from '#/ui/theme';
import { Clock, type ClockProps } from './Clock';
import type { StageView } from './rules';

/** The distance from the bottom right corner. */
type Way = { left: number; up: number };

const between = (value: number, most: number) => Math.max(0, Math.min(value, most));

/** Lets people drag the tile away from what it covers. It stays within `free`. */
function useMoving(way: Way, free: Way, onMove: (way: Way) => void) {
  const holdPage = usePageHold();
  const settled = ({ left, up }: Way): Way => ({ left: between(left, free.left), up: between(up, free.up) });
  const at = settled(way);
  const from = useRef(at);
  const gesture = usePanGesture({
    // @ts-expect-error -- an option of the browser that the types hide: the page itself would scroll.
    touchAction: 'none',
    disableReanimated: true,
    onActivate: () => {
      holdPage(true);
      from.current = at;
    },
    onUpdate: ({ translationX, translationY }) =>
      onMove(settled({ left: from.current.left - translationX, up: from.current.up - translationY })),
    onDeactivate: () => holdPage(false),
  });
  return { at, gesture };
}

type MinimizedTileProps = {
  view: StageView;
  clock: ClockProps;
  counterpartName?: string;
  /** Where it was dragged to. */
  way: Way;
  onMove: (way: Way) => void;
  onMaximize: () => void;
};

const SIZE = { width: 132, height: 176 };

/** The call as a small window, while the person uses the app. */
export function MinimizedTile({ view, clock, counterpartName, way, onMove, onMaximize }: MinimizedTileProps) {
  const { picture, name } = view;
  const { rail, width, height } = useWindowClass();
  const insets = useWindowInsets();
  const right = insets.right + space.md;
  const bottom = insets.bottom + space.md + (rail ? 0 : nav.bottomBar);
  const free = {
    left: width - SIZE.width - right - insets.left - space.md,
    up: height - SIZE.height - bottom - insets.top - space.md,
  };
  const { at, gesture } = useMoving(way, free, onMove);
  return (
    <GestureDetector gesture={gesture}>
      <View style={[styles.tile, { right: right + at.left, bottom: bottom + at.up }]}>
        <Pressable
          id={useFocusHere()}
          role="button"
          aria-label={counterpartName ? `Wróć do lekcji z: ${counterpartName}` : 'Wróć do lekcji'}
          onPress={onMaximize}
          style={styles.content}
        >
          {picture ? (
            <VideoTrack key={picture.track.sid} track={picture.track} above />
          ) : (
            <View style={styles.absent}>
              <Avatar initials={initialsOf(name || '?')} size={56} />
            </View>
          )}
          <View style={styles.strip}>
            <Clock {...clock} compact />
          </View>
        </Pressable>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  tile: {
    position: 'absolute',
    ...SIZE,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: roomPalette.toolBorder,
    borderRadius: radius.card,
    backgroundColor: roomPalette.stage,
  },
  content: { flex: 1 },
  absent: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingBottom: space.xl },
  strip: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    alignItems: 'center',
    padding: 6,
    backgroundColor: roomPalette.dim,
  },
});
