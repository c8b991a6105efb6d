import { StyleSheet, View } from 'react-native';
import { Button, Chip, ErrorText, Input } from '#/ui';
import { useIsSending } from '#/ui/form';
import { space } from '#/ui/theme';
import type { Analysis } from './analysis';
import { FormCard } from './FormCard';

const LABELS = new Map([
  ['QUEUED', 'Analiza zlecona'],
  ['DONE', 'Podsumowania gotowe'],
]);

export function AnalysisCard({ status, notes, setNotes, canOrder, hasUnsent, sendAnalysis, isBusy, error }: Analysis) {
  const isSaving = useIsSending();
  return (
    <FormCard title="Notatki do analizy AI">
      <Input
        multiline
        aria-label="Notatki do analizy AI"
        placeholder="Co warto podkreślić w podsumowaniu…"
        readOnly={!canOrder}
        isKept={!hasUnsent}
        value={notes}
        onChangeText={setNotes}
        style={styles.notes}
      />
      <View style={styles.row}>
        <Button
          label={LABELS.get(status) ?? 'Wyślij do analizy AI'}
          loading={isBusy}
          disabled={!canOrder || isSaving}
          onPress={sendAnalysis}
        />
        {!isBusy && status === 'QUEUED' && <Chip label="czeka na transkrypt" tone="info" />}
        {!isBusy && status === 'FAILED' && <Chip label="nieudana" tone="danger" />}
      </View>
      <ErrorText live>{error}</ErrorText>
    </FormCard>
  );
}

const styles = StyleSheet.create({
  notes: { minHeight: 64 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.sm },
});
