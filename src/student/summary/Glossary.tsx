import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Card, Icon, Pressable, Text } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import type { GlossaryEntry } from './outline';

/** The words of the lesson, folded until they are wanted. */
export function Glossary({ entries }: { entries: readonly GlossaryEntry[] }) {
  const { c } = useTheme();
  const [isOpen, setOpen] = useState(false);
  return (
    <Card kind="panel">
      <Pressable
        role="button"
        aria-label={`Słowniczek, ${entries.length}`}
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        style={styles.head}
      >
        <Text variant="row" tone="hi" weight={600} style={styles.grow}>
          {`Słowniczek · ${entries.length}`}
        </Text>
        <Icon name={isOpen ? 'chevronUp' : 'chevronDown'} color={c.muted3} />
      </Pressable>
      {isOpen &&
        entries.map(([term, meaning], index) => (
          <View key={index} style={styles.entry}>
            <Text weight={600} style={styles.grow}>
              {term}
            </Text>
            <Text style={styles.grow}>{meaning}</Text>
          </View>
        ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  entry: { flexDirection: 'row', gap: space.md, paddingVertical: space.xs },
  grow: { flex: 1 },
});
