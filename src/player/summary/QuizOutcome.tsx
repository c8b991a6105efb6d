import { StyleSheet, View } from 'react-native';
import type { quizOutcome } from '#/learning/path/todo';
import { Card, Icon, Text } from '#/ui';
import { space, useTheme } from '#/ui/theme';

/** What the quiz means for the lesson. */
export function QuizOutcome({ tone, title, text }: NonNullable<ReturnType<typeof quizOutcome>>) {
  const { c } = useTheme();
  const isOk = tone === 'ok';
  const ink = isOk ? c.okFg : c.warnFg;
  const colors = isOk
    ? { backgroundColor: c.okBg, borderColor: c.okBd }
    : { backgroundColor: c.moveBg, borderColor: c.warnBd };
  return (
    <Card style={[styles.row, colors]}>
      <Icon name={isOk ? 'check' : 'target'} size={20} strokeWidth={2} color={ink} />
      <View style={styles.text}>
        <Text variant="row" weight={600} tone="inherit" style={{ color: ink }}>
          {title}
        </Text>
        <Text variant="caption" tone="text2">
          {text}
        </Text>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  text: { flex: 1, gap: 2 },
});
