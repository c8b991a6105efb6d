import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from '#/api/store';
import { useFocusHere } from '#/platform/focus/focus';
import { announce } from '#/platform/reading/announce';
import { useScreenOn } from '#/platform/system/awake';
import { Button, ErrorText, IconButton, Text } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';
import type { StudentFilePolicy } from '../student/rules';
import { formatDuration } from '../texts';
import { PermissionNotice } from './PermissionNotice';
import { Playback } from './Playback';
import { createVoice, type VoiceRecording, type VoiceState } from './voice';

type Props = {
  policy: StudentFilePolicy;
  /** Resolves to false if there is no room for the recording, which then stays here. */
  onDone: (recording: VoiceRecording) => Promise<boolean>;
  onCancel: () => void;
  /** Called with true while a recording is running or waiting to be added. */
  onHold: (isHeld: boolean) => void;
};

function useStepsRead({ step, recording }: VoiceState) {
  const length = recording?.durationSec;
  useEffect(() => {
    if (step === 'recording') announce('Nagrywanie rozpoczęte');
    if (step === 'review' && length) announce(`Nagranie zatrzymane, ${formatDuration(length)}`);
  }, [step, length]);
}

function Elapsed({ seconds, limit }: { seconds: number; limit: number }) {
  const { c } = useTheme();
  // A phone that falls asleep pauses the recording, and what is said then is lost.
  useScreenOn();
  const time = formatDuration(seconds);
  return (
    <View style={styles.row}>
      <View style={[styles.dot, { backgroundColor: c.dangerFg }]} />
      <Text variant="title" role="timer" aria-label={`Nagrywanie, ${time}`}>
        {time}
      </Text>
      <Text variant="caption" tone="muted">{`z ${formatDuration(limit)}`}</Text>
    </View>
  );
}

/** Records a voice message and plays it back before it is added. */
export function VoiceRecorder({ policy, onDone, onCancel, onHold }: Props) {
  const { c } = useTheme();
  const [voice] = useState(() => createVoice(policy));
  const state = useStore(voice.state);
  const main = useFocusHere();
  useEffect(() => voice.open(), [voice]);
  useStepsRead(state);
  const { step, recording, failed, starting, elapsedMs } = state;
  const isInView = useIsFocused();
  // A notification may lead away, and nobody would see that the microphone is still on.
  useEffect(() => {
    if (!isInView && step === 'recording') void voice.stop();
  }, [isInView, step, voice]);
  const isHeld = step === 'recording' || step === 'review';
  useEffect(() => {
    onHold(isHeld);
    return () => onHold(false);
  }, [isHeld, onHold]);
  const start = () => void voice.start();
  const add = async () => {
    const given = voice.give();
    if (given && !(await onDone(given))) voice.keep(given);
  };

  if (step === 'denied') {
    return (
      <View style={{ gap: space.sm }}>
        <PermissionNotice text="Brak dostępu do mikrofonu. Włącz go w ustawieniach telefonu." />
        {/* Coming back from the settings starts over. */}
        <Button variant="ghost" label="Anuluj" style={styles.end} onPress={onCancel} />
      </View>
    );
  }
  return (
    <View style={[styles.panel, { backgroundColor: c.fill, borderColor: c.border }]}>
      {step === 'recording' && <Elapsed seconds={elapsedMs / 1000} limit={policy.maxVoiceSeconds} />}
      {step === 'review' && recording && <Playback {...recording} />}
      {failed && <ErrorText live>Nie udało się nagrać. Spróbuj ponownie.</ErrorText>}
      {/* The same button for both, so that it keeps the focus. */}
      {step !== 'review' && (
        <Button
          id={main}
          block
          size="lg"
          variant="primary"
          icon={step === 'idle' ? 'mic' : 'check'}
          label={step === 'idle' ? 'Nagrywaj' : 'Zakończ nagranie'}
          loading={starting}
          onPress={step === 'idle' ? start : () => void voice.stop()}
        />
      )}
      {step === 'idle' && <Button variant="ghost" label="Anuluj" style={styles.end} onPress={onCancel} />}
      {step === 'review' && recording && (
        <View style={[styles.row, styles.end]}>
          {/* The form can't be sent until the recording is added or deleted. */}
          <IconButton ghost icon="x" label="Usuń nagranie" onPress={onCancel} />
          <Button variant="ghost" label="Nagraj od nowa" style={styles.narrow} onPress={start} />
          <Button variant="primary" icon="plus" label="Dodaj" onPress={() => void add()} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: space.md, padding: space.md, borderWidth: 1, borderRadius: radius.panel },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  end: { flexWrap: 'wrap', justifyContent: 'flex-end', alignSelf: 'flex-end' },
  // All three fit beside each other on a phone of 360.
  narrow: { paddingHorizontal: space.sm },
  dot: { width: 10, height: 10, borderRadius: 5 },
});
