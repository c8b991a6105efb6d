import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { haptic } from '../../platform/haptics';
import { Icon, Pressable, SectionTitle, Text } from '../../ui';
import { height, space, useTheme } from '../../ui/theme';
import { testTitleOf } from './copy';
import type { TestItem } from './queries';
import { testCardState, testNeedsAction, testRank } from './state';
import { TestCard } from './TestCard';

type TestsSectionProps = {
  items: readonly TestItem[];
  /** The titles of the course's lessons. */
  titles: ReadonlyMap<string, string>;
  onStart: (item: TestItem) => void;
  onResume: (sessionId: string) => void;
};

/** The tests of a course. While some wait for the student, the others stay folded away. */
export function TestsSection({ items, titles, onStart, onResume }: TestsSectionProps) {
  const { c } = useTheme();
  const [isExpanded, setExpanded] = useState(false);
  if (items.length === 0) return null;

  const tests = items
    .map((item) => ({ item, state: testCardState(item.test, item.my, undefined, item.failed) }))
    .sort((a, b) => testRank(a.state) - testRank(b.state));
  const waiting = tests.filter(({ state }) => testNeedsAction(state));
  const rest = tests.length - waiting.length;
  const shown = isExpanded || waiting.length === 0 ? tests : waiting;
  return (
    <View style={styles.section}>
      <SectionTitle title="Sprawdziany" count={waiting.length} />
      {shown.map(({ item }) => (
        <TestCard
          key={item.test.id}
          item={item}
          title={testTitleOf(titles, item.test)}
          onStart={onStart}
          onResume={onResume}
        />
      ))}
      {waiting.length > 0 && rest > 0 && (
        <Pressable
          role="button"
          aria-expanded={isExpanded}
          onPress={() => {
            haptic.select();
            setExpanded(!isExpanded);
          }}
          style={styles.toggle}
        >
          <Text tone="muted">{isExpanded ? 'Pokaż mniej' : `Pokaż wyniki i pozostałe (${rest})`}</Text>
          <Icon name={isExpanded ? 'chevronUp' : 'chevronDown'} size={16} color={c.muted} />
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: space.md },
  toggle: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.sm,
    minHeight: height.field,
  },
});
