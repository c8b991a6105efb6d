import { StyleSheet } from 'react-native';
import { Button, Card, IconTile, Text } from '#/ui';
import { space } from '#/ui/theme';

type Props = {
  /** Why this student can't ask for lessons. */
  reason: { title: string; text: string } | null;
  onRequest: () => void;
  onLearn: () => void;
};

export function NoLessonCard({ reason, onRequest, onLearn }: Props) {
  return (
    <Card style={styles.card}>
      <IconTile icon={reason ? 'graduation' : 'calendar'} tone="info" size={44} />
      <Text variant="section" tone="hi" role="heading" aria-level={2}>
        {reason?.title ?? 'Brak zaplanowanych lekcji'}
      </Text>
      {reason && <Text tone="muted">{reason.text}</Text>}
      {reason ? (
        <Button block variant="primary" size="lg" icon="graduation" label="Otwórz Naukę" onPress={onLearn} />
      ) : (
        <Button block variant="primary" size="lg" icon="plus" label="Poproś o termin" onPress={onRequest} />
      )}
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: space.md } });
