import { StyleSheet, View } from 'react-native';
import { HeroStage } from '#/content/illustrations/HeroStage';
import { daysLabel, questionsLabel } from '#/learning/plurals';
import { Rise, Text } from '#/ui';
import { space } from '#/ui/theme';
import { resumeLine, welcomeLead } from '../copy/welcome';
import { Fact, Lead, Title } from './parts';
import { Topics } from './Topics';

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

const styles = StyleSheet.create({
  column: { gap: space.lg },
  place: { gap: 4 },
  facts: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: space.sm },
});
