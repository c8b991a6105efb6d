import { useIsFocused } from 'expo-router';
import { useEffect } from 'react';
import { View } from 'react-native';
import { useAudioPlayer, useAudioPlayerStatus } from '#/platform/media/audio';
import { Button, ProgressLine, Text } from '#/ui';
import { space } from '#/ui/theme';
import { formatDuration } from '../texts';
import type { VoiceRecording } from './voice';

/** This close to the end there is nothing left to hear. */
const END_SECONDS = 0.1;

/** Plays a recording before it is added. */
export function Playback({ uri, durationSec }: VoiceRecording) {
  const player = useAudioPlayer(uri);
  const { playing, currentTime, duration, didJustFinish } = useAudioPlayerStatus(player);
  // Browsers don't know the length of a fresh recording.
  const length = Number.isFinite(duration) && duration > 0 ? duration : durationSec;
  const isAtEnd = didJustFinish || length - currentTime <= END_SECONDS;

  // Where a notification leads, nothing could stop it.
  const isInView = useIsFocused();
  useEffect(() => {
    if (!isInView) player.pause();
  }, [isInView, player]);

  const play = async () => {
    if (isAtEnd) await player.seekTo(0);
    player.play();
  };

  return (
    <View style={styles.row}>
      {playing ? (
        <Button icon="speaker" label="Pauza" onPress={() => player.pause()} />
      ) : (
        <Button icon="headphones" label="Odsłuchaj" onPress={() => void play()} />
      )}
      <View
        accessible
        role="progressbar"
        aria-label="Postęp odsłuchu"
        aria-valuemin={0}
        aria-valuemax={Math.round(length)}
        aria-valuenow={Math.round(currentTime)}
        style={{ flex: 1 }}
      >
        <ProgressLine value={currentTime / Math.max(1, length)} />
      </View>
      <Text variant="caption" tone="muted">
        {formatDuration(playing || currentTime > 0 ? currentTime : durationSec)}
      </Text>
    </View>
  );
}

const styles = { row: { flexDirection: 'row', alignItems: 'center', gap: space.md } } as const;
