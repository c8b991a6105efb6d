import { StyleSheet, View } from 'react-native';
import { VideoTrack } from '../../../platform/VideoTrack';
import { initialsOf } from '../../../session/initials';
import { Avatar, Pressable, useWindowInsets } from '../../../ui';
import { nav, radius, roomPalette, space, useWindowClass } from '../../../ui/theme';
import { Clock } from '../Clock';
import type { ClockProps } from '../Clock';
import type { StageView } from './rules';

type MinimizedTileProps = { view: StageView; clock: ClockProps; counterpartName?: string; onMaximize: () => void };

/** The call while one looks something up in the app. */
export function MinimizedTile({ view: { picture, name }, clock, counterpartName, onMaximize }: MinimizedTileProps) {
  const { rail } = useWindowClass();
  const { bottom, right } = useWindowInsets();
  return (
    <Pressable
      role="button"
      aria-label={counterpartName ? `Wróć do lekcji z: ${counterpartName}` : 'Wróć do lekcji'}
      onPress={onMaximize}
      style={[styles.tile, { bottom: bottom + space.md + (rail ? 0 : nav.bottomBar), right: right + space.md }]}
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
  );
}

const styles = StyleSheet.create({
  tile: {
    position: 'absolute',
    width: 132,
    height: 176,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: roomPalette.toolBorder,
    borderRadius: radius.card,
    backgroundColor: roomPalette.stage,
  },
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
