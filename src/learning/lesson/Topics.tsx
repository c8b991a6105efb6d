import { StyleSheet, View } from 'react-native';
import type { CurriculumLesson } from '#/courses/curriculum/types';
import { Card, SectionTitle, Text } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';

type Props = Pick<CurriculumLesson, 'topics'> & { isUnlocked: boolean };

export function Topics({ topics, isUnlocked }: Props) {
  const { c } = useTheme();
  if (topics.length === 0) return null;
  const inOrder = [...topics].sort((a, b) => a.position - b.position);
  return (
    <View style={{ gap: space.sm }}>
      <SectionTitle title="Tematy lekcji" count={topics.length} />
      <Card kind="panel" style={{ gap: space.md }}>
        {inOrder.map(({ id, title }, index) => (
          <View key={id} style={styles.row}>
            <View aria-hidden style={[styles.number, { backgroundColor: c.fill }]}>
              <Text variant="label" tone="muted">
                {index + 1}
              </Text>
            </View>
            <Text tone={isUnlocked ? 'text' : 'muted'} style={styles.title}>
              {title}
            </Text>
          </View>
        ))}
      </Card>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  number: { minWidth: 24, minHeight: 24, alignItems: 'center', justifyContent: 'center', borderRadius: radius.inpill },
  title: { flex: 1 },
});
