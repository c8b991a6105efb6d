import { useState } from 'react';
import { View } from 'react-native';
import { SectionTitle } from '#/ui';
import { space } from '#/ui/theme';
import { FoldToggle } from '../ui/FoldToggle';
import type { TestItem } from './queries';
import { testCardState, testNeedsAction, testRank } from './rules';
import { TestCard } from './TestCard';
import { testTitleOf } from './texts';

type TestsSectionProps = {
  items: readonly TestItem[];
  /** The titles of the course's lessons. */
  titles: ReadonlyMap<string, string>;
  onStart: (item: TestItem) => void;
  onResume: (sessionId: string) => void;
};

/**
 * The tests of a course. While some wait for the student, the others stay folded away. No page shows it yet: tests
 * stand in the path.
 */
export function TestsSection({ items, titles, onStart, onResume }: TestsSectionProps) {
  const [isExpanded, setExpanded] = useState(false);
  if (items.length === 0) return null;

  const tests = items
    .map((item) => ({ item, state: testCardState(item.test, item.my, undefined, item.failed) }))
    .sort((a, b) => testRank(a.state) - testRank(b.state));
  const waiting = tests.filter(({ state }) => testNeedsAction(state));
  const rest = tests.length - waiting.length;
  const shown = isExpanded || waiting.length === 0 ? tests : waiting;
  return (
    <View style={{ gap: space.md }}>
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
        <FoldToggle
          isExpanded={isExpanded}
          label={`Pokaż wyniki i pozostałe (${rest})`}
          onToggle={() => setExpanded(!isExpanded)}
        />
      )}
    </View>
  );
}
