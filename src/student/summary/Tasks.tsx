import { StyleSheet, View } from 'react-native';
import { Card, Text } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';

export function Tasks({ tasks }: { tasks: readonly string[] }) {
  const { c } = useTheme();
  return (
    <Card kind="panel" style={{ gap: space.sm }}>
      <Text variant="label" upper tone="muted2" role="heading" aria-level={2}>
        Do zrobienia
      </Text>
      {tasks.map((task, index) => (
        <View key={index} style={styles.task}>
          <View style={[styles.box, { borderColor: c.border2 }]} />
          <Text style={styles.text}>{task}</Text>
        </View>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  task: { flexDirection: 'row', gap: space.sm },
  // Level with the first line.
  box: { width: 16, height: 16, marginTop: 2, borderWidth: 2, borderRadius: radius.badge },
  text: { flex: 1 },
});
