import { StyleSheet, View } from 'react-native';
import type { PathRow } from '#/learning/path/rows';
import { Text } from '#/ui';
import { space, useTheme } from '#/ui/theme';

type ModuleHeaderRowProps = {
  row: Extract<PathRow, { type: 'module' }>;
  /** Its place in the course, from 0. */
  index: number;
  selfPaced: boolean;
};

/** A chapter of the path, and how far the student is with it. */
export function ModuleHeaderRow({ row, index, selfPaced }: ModuleHeaderRowProps) {
  const { c } = useTheme();
  const { title } = row.module;
  const [done, total, word, all] = selfPaced
    ? [row.done, row.lessons, 'zaliczone', 'Zaliczony']
    : [row.mastered, row.total, 'opanowane', 'Opanowany'];
  const isDone = done === total;
  const name = `Moduł ${index + 1}`;
  return (
    <View
      accessible
      role="heading"
      aria-level={3}
      aria-label={`${name}: ${title}${total > 0 ? `, ${word} ${done} z ${total}` : ''}`}
      style={[styles.header, !row.first && styles.next]}
    >
      <View style={styles.line}>
        <Text variant="label" upper tone="muted2" style={styles.name}>
          {name}
        </Text>
        {total > 0 && (
          <Text variant="label" tone="inherit" style={{ color: isDone ? c.okFg : c.muted2 }}>
            {isDone ? all : `${done} z ${total} ${word}`}
          </Text>
        )}
      </View>
      <Text variant="section" tone="hi" numberOfLines={2}>
        {title}
      </Text>
      {total > 0 && (
        <View style={[styles.track, { backgroundColor: c.fill }]}>
          <View style={[styles.bar, { width: `${Math.round((100 * done) / total)}%`, backgroundColor: c.okFg }]} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { gap: space.xs, paddingTop: space.sm, paddingBottom: space.md },
  next: { paddingTop: space.xxl },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  name: { flex: 1 },
  track: { height: 4, marginTop: space.xs, borderRadius: 2, overflow: 'hidden' },
  bar: { height: '100%', borderRadius: 2 },
});
