/*
 * Draws the top of a lesson page: its standing, title, description and, where it can be practised,
 * how far it is mastered. Status and node may arrive after the title, and until then their places
 * are held open. A locked lesson keeps its title and description but gets a lock and no mastery.
 */
import { StyleSheet, View } from 'react-native';
import { AiLabel, Card, Chip, Icon, ProgressRing, Skeleton, Text } from '#/ui';
import type { AiContentLabel } from '#/ui/marks/ai-label';
import { sentences } from '#/ui/text/sentences';
import { space, useTheme } from '#/ui/theme';
import { canPracticeLesson, MASTERED_AT } from '../path/build';
import type { NodeStatus } from '../path/labels';
import type { PathNode } from '../path/types';

type Props = {
  title: string;
  status: NodeStatus | null;
  isUnlocked: boolean;
  description: string | null;
  aiLabel: AiContentLabel | null;
  node: PathNode | null;
  /** While status and node aren't known, their places are kept, or the way into the lesson would move. */
  isLoading: boolean;
  /** Tests aren't practised. */
  isTest: boolean;
  /** None where lessons are read, not practised. */
  lines: readonly string[];
};

/** What the lesson is, and how well the student knows it. */
export function LessonHead(props: Props) {
  const { title, status, isUnlocked, description, aiLabel, node, isLoading, isTest, lines } = props;
  const { c } = useTheme();
  // The status row is drawn while loading even when empty, and its minimum height of 24 holds the
  // place. The skeleton for mastery is left out for tests, which won't get that panel. A node in
  // state 'empty' gets a note that reading is enough.
  return (
    <View style={styles.head}>
      {(status || isLoading) && (
        <View style={styles.status}>
          {status && (
            <Chip label={status.label} tone={status.tone} dot={status.tone === 'lime' || status.tone === 'info'} />
          )}
          {status?.hint && (
            <Text variant="caption" tone="muted" style={styles.hintText}>
              {status.hint}
            </Text>
          )}
        </View>
      )}
      <View style={styles.title}>
        {!isUnlocked && <Icon name="lock" size={22} color={c.muted2} />}
        <Text variant="hero" tone="hi" role="heading" aria-level={1} style={styles.grow}>
          {title}
        </Text>
      </View>
      <AiLabel label={aiLabel} />
      {description && <Text tone="text2">{description}</Text>}
      {isUnlocked && !node && isLoading && !isTest && <Skeleton rows={1} height={94} />}
      {isUnlocked && node && canPracticeLesson(node) && <Mastery mastery={node.mastery} lines={lines} />}
      {isUnlocked && node?.state === 'empty' && (
        <Card kind="panel" style={styles.hint}>
          <Icon name="book" color={c.muted2} />
          <Text tone="muted" style={styles.grow}>
            Do tej lekcji nie ma jeszcze pytań — wystarczy przeczytać materiały.
          </Text>
        </Card>
      )}
    </View>
  );
}

/**
 * mastery is a percentage, from 0 to 100, while the ring takes a fraction.
 */
function Mastery({ mastery, lines }: { mastery: number; lines: readonly string[] }) {
  const { c } = useTheme();
  // Rounded first, so that number, ring and headline agree. A mastery of 12.6 gives "13%", a ring
  // of 0.13 and "W trakcie nauki"; 0.4 rounds to 0 and reads as a quiz not yet solved.
  const percent = Math.round(mastery);
  const isMastered = percent >= MASTERED_AT;
  const headline = isMastered ? 'Opanowana' : percent > 0 ? 'W trakcie nauki' : 'Quiz jeszcze nierozwiązany';
  // The ring is hidden from screen readers because the label beside it speaks the percentage. The
  // label takes all the lines, while the visible list skips one that equals the headline. Lines
  // serve as keys, so they must differ from one another.
  return (
    <Card kind="panel" style={styles.hint}>
      <View aria-hidden>
        <ProgressRing value={percent / 100} size={68} stroke={7} color={isMastered ? c.okFg : c.infoFg}>
          <Text weight={700} maxFontSizeMultiplier={1.3}>{`${percent}%`}</Text>
        </ProgressRing>
      </View>
      <View accessible aria-label={sentences(`Opanowanie ${percent}%`, ...lines)} style={styles.grow}>
        <Text variant="row" tone="hi" weight={600}>
          {headline}
        </Text>
        {lines
          .filter((line) => line !== headline)
          .map((line) => (
            <Text key={line} variant="caption" tone="muted">
              {line}
            </Text>
          ))}
      </View>
    </Card>
  );
}

/**
 * grow lets a text take the width left beside an icon or the ring, so that long titles wrap within
 * the row.
 */
const styles = StyleSheet.create({
  head: { gap: space.md },
  status: { minHeight: 24, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.sm },
  title: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  // Below the chip where it doesn't fit beside it.
  hintText: { flexShrink: 1 },
  hint: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  grow: { flex: 1 },
});
