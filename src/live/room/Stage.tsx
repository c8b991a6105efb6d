import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { VideoTrack } from '#/platform/media/VideoTrack';
import { initialsOf } from '#/session/people/initials';
import { Avatar, Text } from '#/ui';
import { radius, roomPalette, space } from '#/ui/theme';
import type { Person } from '../media/people';
import type { StageView } from './rules';

type StageProps = {
  view: StageView;
  me?: Person;
  /** People expect to see themselves mirrored, but not what the rear camera shows. */
  facesUser: boolean;
  /** Covers the stage and says why nobody is there. */
  cover?: ReactNode;
};

export function Stage({ view: { picture, name, text }, me, facesUser, cover }: StageProps) {
  return (
    <View style={styles.stage}>
      {picture ? (
        <VideoTrack key={picture.track.sid} {...picture} />
      ) : (
        !cover && (
          <View style={styles.absent}>
            <Avatar initials={initialsOf(name || '?')} size={104} />
            <Text tone="inherit" align="center" aria-live="polite" style={{ color: roomPalette.muted }}>
              {text}
            </Text>
          </View>
        )
      )}
      {me?.camera && (
        <View role="img" aria-label="Twój obraz" style={styles.me}>
          <VideoTrack key={me.camera.sid} track={me.camera} mirrored={facesUser} above />
        </View>
      )}
      {cover}
    </View>
  );
}

const styles = StyleSheet.create({
  stage: { flex: 1, overflow: 'hidden', borderRadius: radius.card, backgroundColor: roomPalette.stage },
  absent: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: space.md, padding: space.lg },
  me: {
    position: 'absolute',
    top: space.md,
    right: space.md,
    width: 96,
    height: 128,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: roomPalette.toolBorder,
    borderRadius: radius.panel,
    backgroundColor: roomPalette.video,
  },
});
