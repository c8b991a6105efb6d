import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { errorMessage } from '#/api/error-text';
import { useKeyedSender } from '#/api/kept-key';
import { useWriteRunner } from '#/api/write';
import { Button, Chip, ErrorText, Input } from '#/ui';
import { space } from '#/ui/theme';
import { analyzeLesson, fetchAnalysisStatus } from '../api';
import { FormCard } from './FormCard';

const LABELS = new Map([
  ['QUEUED', 'Analiza zlecona'],
  ['DONE', 'Podsumowania gotowe'],
]);

type AnalysisCardProps = {
  lessonId: string;
  /** There was no lesson that could be summed up. */
  disabled: boolean;
  notes: string;
  onChange: (notes: string) => void;
  onSent: (notes: string) => void;
};

export function AnalysisCard({ lessonId, disabled, notes, onChange, onSent }: AnalysisCardProps) {
  const [status, setStatus] = useState('NONE');
  const { run, busy, error } = useWriteRunner();
  const sendOnce = useKeyedSender();
  useEffect(() => {
    let isHere = true;
    fetchAnalysisStatus(lessonId).then(
      // If it arrives late, an analysis ordered here is newer.
      (analysis) => isHere && setStatus((now) => (now === 'NONE' ? analysis.status : now)),
      () => {},
    );
    return () => {
      isHere = false;
    };
  }, [lessonId]);

  const send = () =>
    run({
      send: () => sendOnce(notes.trim(), (key) => analyzeLesson(lessonId, notes.trim(), key)),
      done: () => {
        setStatus('QUEUED');
        onSent(notes);
      },
      failed: (failure) => {
        setStatus('FAILED');
        return errorMessage(failure, 'Nie udało się zlecić analizy.');
      },
    });

  return (
    <FormCard title="Notatki do analizy AI">
      <Input
        multiline
        aria-label="Notatki do analizy AI"
        placeholder="Co warto podkreślić w podsumowaniu…"
        value={notes}
        onChangeText={onChange}
        style={styles.notes}
      />
      <View style={styles.row}>
        <Button
          label={LABELS.get(status) ?? 'Wyślij do analizy AI'}
          loading={busy !== null}
          disabled={disabled || LABELS.has(status)}
          onPress={() => void send()}
        />
        {busy === null && status === 'QUEUED' && <Chip label="czeka na transkrypt" tone="info" />}
        {busy === null && status === 'FAILED' && <Chip label="nieudana" tone="danger" />}
      </View>
      <ErrorText live>{error}</ErrorText>
    </FormCard>
  );
}

const styles = StyleSheet.create({
  notes: { minHeight: 64 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.sm },
});
