import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ResultArt } from '#/content/illustrations/ResultArt';
import type { SessionSummary } from '#/learning/sessions/types';
import { Rise, Text } from '#/ui';
import { space } from '#/ui/theme';
import { useLessonPlace } from './place';
import { UNLOCKED_AFTER_MS } from './player';
import { Memory, ScoreRing, Stats } from './ResultFigures';
import { StepPage, Title, Waiting, type BarAction } from './StepPage';
import type { InteractivePlayerState } from './use-player';

type ResultProps = { lesson: InteractivePlayerState; courseId: string; lessonId: string; onLeave: () => void };

export function Result({ lesson, courseId, lessonId, onLeave }: ResultProps) {
  const { summary, fragments, busy, notice, finish } = lesson;
  const { title } = useLessonPlace(courseId, lessonId);
  const hasFailed = !summary && !busy && notice !== null;
  const action: BarAction = hasFailed
    ? { key: 'retry', label: 'Spróbuj ponownie', variant: 'primary', onPress: finish }
    : { key: 'leave', label: 'Wróć do Nauki', variant: 'primary', disabled: !summary, onPress: onLeave };
  return (
    <StepPage view={summary ? 'result' : 'counting'} actions={[action]}>
      {summary ? (
        <InteractiveResult
          summary={summary}
          titles={new Map(fragments.map((fragment) => [fragment.id, fragment.title]))}
          lessonTitle={title || null}
          parts={fragments.length}
        />
      ) : (
        <Waiting>{hasFailed ? 'Twoje odpowiedzi są zapisane.' : 'Liczę wynik…'}</Waiting>
      )}
    </StepPage>
  );
}

type InteractiveResultProps = {
  summary: SessionSummary;
  /** Of the fragments, by their ids. */
  titles: ReadonlyMap<string, string>;
  lessonTitle: string | null;
  parts: number;
};

/** The end of a lesson: whether it is passed, and what stays of it. */
export function InteractiveResult({ summary, titles, lessonTitle, parts }: InteractiveResultProps) {
  const { correct, total, quiz, interactive } = summary;
  const passed = quiz?.passed === true;
  const cheer = passed
    ? 'Świetnie, kolejne lekcje czekają na ścieżce.'
    : 'Wróć do trudniejszych części lekcji i spróbuj jeszcze raz.';
  return (
    <View style={styles.column}>
      <ResultArt passed={passed} />
      <Rise index={1} style={styles.words}>
        <Title>{passed ? 'Lekcja zaliczona' : 'Jeszcze nie zaliczone'}</Title>
        <Text tone="muted" align="center" style={styles.below}>
          {lessonTitle || cheer}
        </Text>
      </Rise>
      {total > 0 && (
        <Rise index={2} style={styles.middle}>
          <ScoreRing correct={correct} total={total} passed={passed} />
        </Rise>
      )}
      {quiz && (
        <Text variant="caption" tone="muted" align="center">
          {lessonTitle && `${cheer} `}Wynik pytań na koniec: {Math.round(quiz.scorePct)}%.
        </Text>
      )}
      <Stats summary={summary} parts={parts} />
      {interactive && interactive.fragments.length > 0 && <Memory outcome={interactive} titles={titles} />}
      <RefreshNote />
    </View>
  );
}

function RefreshNote() {
  const [isFresh, setFresh] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setFresh(true), UNLOCKED_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <Text variant="caption" tone="muted3" align="center" aria-live="polite">
      {isFresh ? 'Ścieżka została odświeżona.' : 'Sprawdzam, co się odblokowało…'}
    </Text>
  );
}

const styles = StyleSheet.create({
  column: { gap: space.lg },
  words: { gap: 6 },
  below: { alignSelf: 'center', maxWidth: 300 },
  middle: { alignItems: 'center' },
});
