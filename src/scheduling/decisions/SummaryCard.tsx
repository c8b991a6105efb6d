import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { AiArtifact } from '#/courses/artifacts/types';
import { AiLabel, Button, Card, Chip, EdgeFade, Input, MarkdownLite, Text } from '#/ui';
import { fmtDayShort } from '#/ui/dates';
import { artifactAiLabel } from '#/ui/marks/ai-label';
import { dotted } from '#/ui/text/dotted';
import { space } from '#/ui/theme';

const CLIPPED_HEIGHT = 96;

type Rejection = { note: string; onNote: (note: string) => void; onBack: () => void; onSend: () => void };

type Props = {
  summary: AiArtifact;
  studentName?: string | null;
  isWhole: boolean;
  onWhole: (isWhole: boolean) => void;
  /** The decision that is on its way, about this summary or another. */
  busy: string | null;
  canApprove: boolean;
  onApprove: () => void;
  onReject: () => void;
  /** The form that a rejection is written in, while it is open. */
  rejection: Rejection | null;
};

export function SummaryCard(props: Props) {
  const { summary, studentName, isWhole, onWhole, busy, canApprove, onApprove, onReject, rejection } = props;
  const { title, content, createdAt } = summary;
  const [height, setHeight] = useState(0);
  const whose = studentName || title || 'Podsumowanie';
  const named = (label: string) => ({ label, accessibilityLabel: `${label}: ${whose}` });
  return (
    <Card kind="panel" style={styles.card}>
      <View style={styles.header}>
        <View style={styles.titles}>
          <Text variant="row" weight={600} numberOfLines={1}>
            {whose}
          </Text>
          <Text variant="caption" tone="muted">
            {dotted(fmtDayShort(createdAt), title)}
          </Text>
        </View>
        <Chip label="dla ucznia" tone="info" />
      </View>
      <AiLabel label={artifactAiLabel(summary)} />
      <View style={!isWhole && styles.clipped}>
        <View onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
          <MarkdownLite text={content} compact />
        </View>
        {!isWhole && height > CLIPPED_HEIGHT && <EdgeFade edge="bottom" />}
      </View>
      <Button
        {...named(isWhole ? 'Zwiń' : 'Pokaż całość')}
        variant="ghost"
        size="sm"
        flush
        onPress={() => onWhole(!isWhole)}
      />
      {rejection ? (
        <RejectionForm {...rejection} busy={busy} />
      ) : (
        <View style={styles.choices}>
          <Button
            {...named('Odrzuć z uwagą')}
            size="sm"
            style={styles.choice}
            disabled={busy !== null}
            onPress={onReject}
          />
          <Button
            {...named('Zatwierdź i wyślij')}
            variant="primary"
            size="sm"
            icon="check"
            style={styles.choice}
            disabled={!canApprove}
            loading={busy === 'approve'}
            onPress={onApprove}
          />
        </View>
      )}
    </Card>
  );
}

function RejectionForm({ note, onNote, onBack, onSend, busy }: Rejection & { busy: string | null }) {
  const placeholder = 'Co poprawić w podsumowaniu?';
  return (
    <>
      <Input multiline value={note} onChangeText={onNote} placeholder={placeholder} aria-label={placeholder} />
      <View style={styles.end}>
        <Button label="Wróć" variant="ghost" size="sm" onPress={onBack} />
        <Button
          label="Odrzuć"
          variant="danger"
          size="sm"
          disabled={busy !== null}
          loading={busy === 'reject'}
          onPress={onSend}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
  header: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  titles: { flex: 1 },
  clipped: { maxHeight: CLIPPED_HEIGHT, overflow: 'hidden' },
  // Its label, not its invisible edge, lines up with the text.
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  // As wide as its words need, so that they stay on one line.
  choice: { flexGrow: 1, paddingHorizontal: 6 },
  end: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: space.sm },
});
