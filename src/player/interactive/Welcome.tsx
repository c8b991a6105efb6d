import { StyleSheet, View } from 'react-native';
import { HeroStage } from '#/content/illustrations/HeroStage';
import { daysLabel, questionsLabel } from '#/learning/plurals';
import { usePracticeOverview } from '#/learning/practice/queries';
import type { PracticeSession } from '#/learning/sessions/types';
import { Icon, Rise, Text, type GlyphName } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';
import { useLessonPlace } from './place';
import { passedFragments } from './progress';
import { Lead, StepPage, Title } from './StepPage';
import { lessonMinutes, resumeLine, welcomeLead } from './texts';
import type { InteractivePlayerState } from './use-player';

type WelcomeProps = { lesson: InteractivePlayerState; session: PracticeSession; courseId: string; lessonId: string };

export function Welcome({ lesson, session, courseId, lessonId }: WelcomeProps) {
  const { fragments, resumed, begin } = lesson;
  const { title, moduleTitle, number, count } = useLessonPlace(courseId, lessonId);
  const streak = usePracticeOverview(courseId).data?.streak;
  const screens = fragments.reduce((sum, { body }) => sum + (body.screens?.length ?? 0), 0);
  const questions = session.items.length;
  const label = resumed ? 'Kontynuuj' : 'Zaczynamy';
  return (
    <StepPage view="welcome" actions={[{ key: 'begin', label, variant: 'primary', onPress: begin }]}>
      <LessonWelcome
        title={title}
        moduleTitle={moduleTitle}
        lessonNumber={number}
        lessonCount={count}
        topics={fragments.map((fragment) => fragment.title)}
        minutes={lessonMinutes(screens, questions)}
        screens={screens}
        questions={questions}
        streakDays={streak?.days ?? null}
        resumed={resumed}
        {...passedFragments(session)}
      />
    </StepPage>
  );
}

type LessonWelcomeProps = {
  /** Empty for a lesson that is no longer in its course; then it has no place there either. */
  title: string;
  moduleTitle: string | null;
  lessonNumber: number | null;
  lessonCount: number | null;
  topics: string[];
  minutes: number;
  screens: number;
  questions: number;
  streakDays: number | null;
  resumed: boolean;
  /** Parts of the lesson, as is `total`. */
  passed: number;
  total: number;
};

/** What a student is about to do, or to go on with. */
export function LessonWelcome(props: LessonWelcomeProps) {
  const { title, moduleTitle, lessonNumber, lessonCount, topics, resumed, passed, total } = props;
  const { minutes, screens, questions, streakDays } = props;
  const hasPlace = Boolean(lessonNumber && lessonCount);
  return (
    <View style={styles.column}>
      {(hasPlace || moduleTitle) && (
        <Rise style={styles.place}>
          {hasPlace && (
            <Text variant="label" upper tone="accent" align="center">
              Lekcja {lessonNumber} z {lessonCount}
            </Text>
          )}
          {moduleTitle && (
            <Text variant="caption" tone="muted" align="center">
              {moduleTitle}
            </Text>
          )}
        </Rise>
      )}
      <HeroStage name="explain" size={140} />
      <Rise index={1}>
        <Title>{title || 'Lekcja'}</Title>
      </Rise>
      <Rise index={2}>
        <Lead>{resumed ? resumeLine(passed, total) : welcomeLead({ minutes, screens, questions })}</Lead>
      </Rise>
      <Rise index={3} style={styles.facts}>
        <Fact icon="clock" label={`≈ ${minutes} min`} />
        {questions > 0 && <Fact icon="list" label={questionsLabel(questions)} />}
        {Boolean(streakDays) && <Fact icon="bolt" tone="reward" label={`${daysLabel(streakDays ?? 0)} z rzędu`} />}
      </Rise>
      <Topics topics={topics} passed={resumed ? passed : 0} />
    </View>
  );
}

type FactProps = { icon: GlyphName; label: string; tone?: 'plain' | 'reward' };

function Fact({ icon, label, tone = 'plain' }: FactProps) {
  const { c } = useTheme();
  const [ink, ground, edge] = tone === 'reward' ? [c.flame, c.flameBg, c.flame] : [c.text2, c.bg, c.border];
  return (
    <View style={[styles.fact, { backgroundColor: ground, borderColor: edge }]}>
      <Icon name={icon} size={15} color={ink} />
      <Text variant="caption" weight={600} tone="inherit" style={{ color: ink }}>
        {label}
      </Text>
    </View>
  );
}

const MOST_TOPICS = 5;

type TopicsProps = {
  topics: string[];
  /** How many parts the student has behind them. */
  passed: number;
};

function Topics({ topics, passed }: TopicsProps) {
  const { c } = useTheme();
  const shown = topics.filter((topic) => topic.trim()).slice(0, MOST_TOPICS);
  if (shown.length === 0) return null;
  return (
    <Rise index={4} style={[styles.panel, { backgroundColor: c.infoBg, borderColor: c.infoBd }]}>
      <Text variant="label" upper tone="accent" role="heading">
        Czego się nauczysz
      </Text>
      {shown.map((topic, index) => (
        <Rise key={index} index={5 + index} style={styles.topic}>
          <View aria-hidden style={[styles.marker, { backgroundColor: c.bg, borderColor: c.infoBd }]}>
            {index < passed ? (
              <Icon name="check" size={13} color={c.okFg} />
            ) : (
              <Text variant="caption" weight={700} tone="info" maxFontSizeMultiplier={1.2}>
                {index + 1}
              </Text>
            )}
          </View>
          <Text style={styles.fill}>{topic}</Text>
        </Rise>
      ))}
    </Rise>
  );
}

const styles = StyleSheet.create({
  column: { gap: space.lg },
  place: { gap: 4 },
  facts: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: space.sm },
  panel: { gap: space.md, padding: space.lg, borderWidth: 1, borderRadius: radius.card },
  topic: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  marker: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 12,
  },
  fill: { flex: 1 },
  fact: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 32,
    paddingVertical: 4,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 16,
  },
});
