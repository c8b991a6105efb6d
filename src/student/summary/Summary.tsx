import { View, StyleSheet } from 'react-native';
import { isWaiting, hasFailed } from '#/api/read';
import { useAiArtifacts } from '#/courses/artifacts/queries';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { AiLabel, Card, ErrorState, MarkdownLite, Text } from '#/ui';
import { artifactAiLabel } from '#/ui/marks/ai-label';
import { space, useTheme, radius } from '#/ui/theme';
import { Glossary } from './Glossary';
import { groupSummary } from './grouping';
import { BUCKET_LABEL, BUCKETS, parseOutline } from './outline';
import { firstOfEach } from './queries';

type Props = { lesson: ScheduledLesson; isOver: boolean };

/** What was said in the lesson, written for its student. */
export function Summary({ lesson: { id, status }, isOver }: Props) {
  const { c } = useTheme();
  const artifacts = useAiArtifacts({ sessionId: id });
  const [digest, summary, outline] = (['STUDENT_DIGEST', 'STUDENT_SUMMARY', 'STUDENT_OUTLINE'] as const).map((type) =>
    firstOfEach(artifacts.data, type).get(id),
  );
  const isMissing = !summary && isOver && status === 'COMPLETED';
  return (
    <>
      {digest && (
        <Card accent={c.lime} style={{ gap: space.sm }}>
          <Text variant="label" upper tone="muted2" role="heading" aria-level={2}>
            W skrócie
          </Text>
          <AiLabel label={artifactAiLabel(digest)} />
          <Text>{digest.content}</Text>
        </Card>
      )}
      {summary && (
        <View style={{ gap: space.md }}>
          <AiLabel label={artifactAiLabel(summary)} />
          <Grouped markdown={summary.content} outline={outline?.content} />
        </View>
      )}
      {isMissing && hasFailed(artifacts) && (
        <ErrorState compact message="Nie udało się pobrać podsumowania." onRetry={() => void artifacts.refetch()} />
      )}
      {isMissing && !hasFailed(artifacts) && (
        <Text tone="muted">
          {isWaiting(artifacts)
            ? 'Sprawdzanie podsumowania…'
            : 'Podsumowanie pojawi się, gdy nauczyciel je zatwierdzi.'}
        </Text>
      )}
    </>
  );
}

function Grouped({ markdown, outline }: { markdown: string; outline?: string }) {
  const { buckets, tasks, glossary, quote } = groupSummary(markdown, parseOutline(outline));
  return (
    <>
      {quote && <Text style={{ fontStyle: 'italic' }}>{`„${quote}”`}</Text>}
      {tasks.length > 0 && <Tasks tasks={tasks} />}
      {BUCKETS.map((bucket) => {
        const sections = buckets[bucket];
        // The card above has them all.
        const isTold = bucket === 'TODO' && tasks.length > 0 && sections.every(({ body }) => !body);
        if (sections.length === 0 || isTold) return null;
        const { title, hint } = BUCKET_LABEL[bucket];
        return (
          <Card key={bucket} kind="panel" style={{ gap: space.sm }}>
            <View>
              <Text variant="row" tone="hi" weight={600} role="heading" aria-level={2}>
                {title}
              </Text>
              <Text variant="caption" tone="muted">
                {hint}
              </Text>
            </View>
            {sections.map(({ heading, body }, index) => (
              <View key={index} style={{ gap: space.xs }}>
                {heading && heading !== title && <Text weight={600}>{heading}</Text>}
                {body && <MarkdownLite compact text={body} />}
              </View>
            ))}
          </Card>
        );
      })}
      {glossary.length > 0 && <Glossary entries={glossary} />}
    </>
  );
}

function Tasks({ tasks }: { tasks: readonly string[] }) {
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
