import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ResultArt } from '../../../content/illustrations/ResultArt';
import type { SessionSummary } from '../../../learning/sessions/types';
import { ProgressRing, Rise, Text, useReducedMotion } from '../../../ui';
import { display, space, useTheme } from '../../../ui/theme';
import { CountUp } from '../../figures/CountUp';
import { UNLOCKED_AFTER_MS } from '../driver/driver';
import { Memory } from './Memory';
import { Title } from './parts';
import { Stats } from './Stats';

type InteractiveResultProps = {
  summary: SessionSummary;
  /** Of the fragments, by their ids. */
  titles: ReadonlyMap<string, string>;
  lessonTitle: string | null;
  parts: number;
};

/** The end of a lesson: whether it is passed, and what stays of it. */
export function InteractiveResult({ summary, titles, lessonTitle, parts }: InteractiveResultProps) {
  const { total, quiz, interactive } = summary;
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
          <ScoreRing summary={summary} passed={passed} />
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

function ScoreRing({ summary: { correct, total }, passed }: { summary: SessionSummary; passed: boolean }) {
  const { c } = useTheme();
  const reduced = useReducedMotion();
  return (
    <ProgressRing
      value={correct / total}
      size={132}
      stroke={11}
      color={passed ? c.lime : c.warnFg}
      duration={reduced ? 0 : 900}
    >
      <View accessible role="img" aria-label={`${correct} z ${total}`} style={styles.score}>
        <CountUp value={correct} delay={300} duration={400} style={[styles.number, { color: c.textHi }]} />
        <Text variant="micro" tone="muted" maxFontSizeMultiplier={1.1}>
          z {total} {total === 1 ? 'poprawnej' : 'poprawnych'}
        </Text>
      </View>
    </ProgressRing>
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
  score: { alignItems: 'center' },
  number: { fontFamily: display(700), fontSize: 34, lineHeight: 40 },
});
