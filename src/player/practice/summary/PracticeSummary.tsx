import { useEffect, useEffectEvent } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { quizOutcome } from '#/learning/path/todo';
import type { PracticeSession, RevealPolicy, SessionSummary } from '#/learning/sessions/types';
import { revealSummaryText } from '#/learning/tests/texts';
import { announce } from '#/platform/reading/announce';
import { Confetti } from '#/player/parts/Confetti';
import { PlayerPage } from '#/player/parts/PlayerPage';
import { Card, CONTENT_MAX, Icon, Rise, Text } from '#/ui';
import { dotted } from '#/ui/text/dotted';
import { space, useTheme } from '#/ui/theme';
import { KIND_LABEL } from '../texts';
import { Gains } from './Gains';
import { Mastery } from './Mastery';
import { Mistakes } from './Mistakes';
import { celebrate, goalJustReached, spokenResult } from './rules';
import { Score } from './Score';
import { WaysOn } from './WaysOn';

type PracticeSummaryProps = {
  summary: SessionSummary;
  session: PracticeSession;
  /** Of the course's lessons, by their ids. */
  titles: ReadonlyMap<string, string>;
  /** The lesson after the session's own; null after the last one, undefined while nobody knows. */
  nextLessonTitle: string | null | undefined;
  /** How many of the day's sessions were done before this one, where that is known. */
  goalBefore: number | null;
  endNote: string | null;
  onDone: () => void;
};

/** The cards land one after another. */
const LANDING = { step: 120, duration: 380, distance: 16 };

/** What a finished session has come to, and where to go from here. */
export function PracticeSummary(props: PracticeSummaryProps) {
  const { summary, session, titles, nextLessonTitle, goalBefore, endNote, onDone } = props;
  const { c } = useTheme();
  const { kind, mastery, mistakes, test, quiz, dailyGoal } = summary;
  const { gamification } = session;
  const isTest = kind === 'TEST';
  const hidden = revealSummaryText(test?.reveal);
  const outcome = quizOutcome(quiz, nextLessonTitle);
  const lesson = session.kind === 'LESSON' && titles.get(session.lessonId ?? '');

  const tell = useEffectEvent(() => announce(spokenResult(summary, gamification, outcome?.title)));
  useEffect(() => tell(), []);

  return (
    <PlayerPage
      onClose={onDone}
      closeLabel="Zamknij podsumowanie"
      bar={
        <>
          <Text variant="caption" tone="muted3" align="center" numberOfLines={1} style={styles.name}>
            {dotted(KIND_LABEL[kind], lesson)}
          </Text>
          <View style={styles.counterweight} />
        </>
      }
    >
      <ScrollView contentContainerStyle={styles.column}>
        <Score summary={summary} note={endNote} />
        {outcome && (
          <Rise {...LANDING} index={0}>
            <QuizOutcome {...outcome} />
          </Rise>
        )}
        {isTest && hidden && (
          <Rise {...LANDING} index={1}>
            <TestInfo reveal={test?.reveal} text={hidden} />
          </Rise>
        )}
        {gamification && !isTest && (
          <Rise {...LANDING} index={1}>
            <Gains summary={summary} courseId={session.courseId} reachedGoal={goalJustReached(goalBefore, dailyGoal)} />
          </Rise>
        )}
        {!isTest && kind !== 'PREVIEW' && mastery.length > 0 && (
          <Rise {...LANDING} index={2}>
            <Mastery mastery={mastery} titles={titles} />
          </Rise>
        )}
        {!isTest && mistakes.length > 0 && (
          <Rise {...LANDING} index={3}>
            <Mistakes mistakes={mistakes} />
          </Rise>
        )}
        {kind !== 'PREVIEW' && (
          <Text variant="caption" tone="muted3" align="center">
            Nauczyciel zobaczy wynik przed Waszą kolejną lekcją.
          </Text>
        )}
      </ScrollView>
      <WaysOn summary={summary} session={session} onDone={onDone} />
      <Confetti
        run={celebrate(summary, goalBefore, gamification)}
        colors={[c.lime, c.flame, c.gold, c.infoFg, c.okFg, c.lesBd]}
      />
    </PlayerPage>
  );
}

/** What the quiz means for the lesson. */
function QuizOutcome({ tone, title, text }: NonNullable<ReturnType<typeof quizOutcome>>) {
  const { c } = useTheme();
  const isOk = tone === 'ok';
  const ink = isOk ? c.okFg : c.warnFg;
  const colors = isOk
    ? { backgroundColor: c.okBg, borderColor: c.okBd }
    : { backgroundColor: c.moveBg, borderColor: c.warnBd };
  return (
    <Card style={[styles.row, colors]}>
      <Icon name={isOk ? 'check' : 'target'} size={20} strokeWidth={2} color={ink} />
      <View style={styles.text}>
        <Text variant="row" weight={600} tone="inherit" style={{ color: ink }}>
          {title}
        </Text>
        <Text variant="caption" tone="text2">
          {text}
        </Text>
      </View>
    </Card>
  );
}

/** What a test doesn't show yet, and until when. */
function TestInfo({ reveal, text }: { reveal: RevealPolicy | undefined; text: string }) {
  const { c } = useTheme();
  return (
    <Card style={styles.row}>
      <Icon name={reveal === 'AFTER_CLOSE' ? 'clock' : 'lock'} size={20} color={c.text2} />
      <Text variant="row" weight={400} tone="text2" style={styles.text}>
        {text}
      </Text>
    </Card>
  );
}

const styles = StyleSheet.create({
  name: { flex: 1 },
  // As wide as the button on the other side.
  counterweight: { width: 44 },
  column: {
    width: '100%',
    maxWidth: CONTENT_MAX + 32,
    alignSelf: 'center',
    gap: 14,
    paddingHorizontal: space.lg,
    paddingBottom: space.xxl,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  text: { flex: 1, gap: 2 },
});
