import { StyleSheet } from 'react-native';
import type { RevealPolicy } from '#/learning/sessions/types';
import { Card, Icon, Text } from '#/ui';
import { space, useTheme } from '#/ui/theme';

/** What a test doesn't show yet, and until when. */
export function HiddenAnswers({ reveal, text }: { reveal: RevealPolicy | undefined; text: string }) {
  const { c } = useTheme();
  return (
    <Card style={styles.row}>
      <Icon name={reveal === 'AFTER_CLOSE' ? 'clock' : 'lock'} size={20} color={c.text2} />
      <Text variant="row" weight={400} tone="text2" style={styles.text}>
        {text}
      </Text>
    </Card>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  text: { flex: 1 },
});
