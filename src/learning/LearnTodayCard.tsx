import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { hasFailed, isWaiting } from '#/api/read';
import { useNow } from '#/platform/clock';
import { Card, Rise, Skeleton, StreakBadge, Text, WithEnd } from '#/ui';
import { plural } from '#/ui/dates';
import { useFirstLoad } from '#/ui/first-load';
import { space, useTheme } from '#/ui/theme';
import { useMyPracticeCourses } from './course/queries';
import { isInteractiveCourse } from './course/rules';
import { useOpenHomeworkByCourse } from './homework/queries';
import { openLesson, openPractice } from './links';
import {
  secondaryStart,
  learnCardVisible,
  mainActionTarget,
  mainActionView,
  secondaryActions,
  secondaryView,
} from './path/actions';
import { nodesOf } from './path/build';
import { heroCopy } from './path/hero';
import { mainAction } from './path/next';
import { useLearningPath } from './path/queries';
import { GoalRing } from './practice/GoalRing';
import { goalLine } from './practice/rules';
import { useMyTests } from './tests/queries';
import { runningTest } from './tests/rules';
import { RunningTestLine } from './tests/RunningTestLine';
import { ActionLine } from './ui/ActionLine';
import { PracticeButton } from './ui/PracticeButton';

/** What the student's home says of learning; null if there is nothing to say, or not enough can be known. */
export function useLearnToday() {
  const now = useNow();
  const { courses, courseId, course, selfPaced, isLoading } = useMyPracticeCourses();
  const { overview, curriculum, path, ready } = useLearningPath(
    courseId,
    true,
    selfPaced,
    !isInteractiveCourse(course),
  );
  const tests = useMyTests(courseId);
  const running = runningTest(tests.items);
  const openByCourse = useOpenHomeworkByCourse(courses.map(({ id }) => id));
  const isUnsure = useFirstLoad(tests.isUnsure, courseId ?? '');
  if (isLoading || isWaiting(overview)) return 'loading';
  if (!courseId || !overview.data) return null;
  if (!ready && !hasFailed(curriculum)) return 'loading';

  const main = mainAction(overview.data, path);
  const openHomework = [...openByCourse.values()].reduce((sum, count) => sum + count, 0);
  if (!learnCardVisible(main, openHomework) && !running) return isUnsure ? 'loading' : null;
  const [offer] = main.kind === 'CLASS' ? secondaryActions(overview.data, path, main) : [];
  return {
    courseId,
    overview: overview.data,
    openHomework,
    title: heroCopy(overview.data, path, main, { now })?.title,
    action: mainActionView(main),
    target: mainActionTarget(main, courseId),
    offer: offer && { action: offer, view: secondaryView(offer, main) },
    running,
    /** Nobody knows yet whether a test is running. */
    isUnsure,
    titles: new Map(nodesOf(path).map((node) => [node.lessonId, node.title])),
  };
}

const homeworkText = (open: number) =>
  open > 0
    ? plural(open, 'zadanie domowe czeka', 'zadania domowe czekają', 'zadań domowych czeka')
    : 'Ścieżka lekcji, sprawdziany i seria';

/** The learn tab in short, for the student's home. It shows while there is something to do. */
export function LearnTodayCard({ today }: { today: ReturnType<typeof useLearnToday> }) {
  const { c } = useTheme();
  const router = useRouter();
  if (today === 'loading') {
    return (
      // As high as the card mostly is.
      <Card>
        <Skeleton rows={4} height={70} />
      </Card>
    );
  }
  if (!today) return null;
  const { courseId, overview, openHomework, title, action, target, offer, running, isUnsure, titles } = today;
  return (
    <Rise duration={360}>
      <Card style={styles.card}>
        <View style={styles.head}>
          {action && <GoalRing goal={overview.dailyGoal} size={52} />}
          <WithEnd
            end={overview.gamification && <StreakBadge {...overview.streak} />}
            textWidth={120}
            style={styles.texts}
          >
            <Text variant="label" upper tone="muted2" role="heading" aria-level={2}>
              Nauka dziś
            </Text>
            <Text variant="row" weight={600} tone="hi" numberOfLines={3}>
              {action ? title : 'Zadania czekają.'}
            </Text>
            <Text variant="caption" tone="muted" numberOfLines={2}>
              {action ? goalLine(overview.dailyGoal) : 'Oddaj je w Nauce.'}
            </Text>
          </WithEnd>
        </View>
        {action && target && (
          <PracticeButton
            tone="iris"
            label={action.label}
            icon={action.icon}
            accessibilityLabel={action.a11y}
            onPress={() =>
              target.kind === 'lesson'
                ? openLesson(router, target.lessonId, courseId)
                : openPractice(router, target.start)
            }
          />
        )}
        {isUnsure ? (
          <Skeleton rows={2} />
        ) : (
          <View style={[styles.lines, { borderTopColor: c.line }]}>
            {running && <RunningTestLine running={running} titles={titles} />}
            {offer && (
              <ActionLine
                {...offer.view}
                onPress={() => openPractice(router, secondaryStart(offer.action, courseId))}
              />
            )}
            <ActionLine
              icon="graduation"
              tone={openHomework > 0 ? 'warn' : 'neutral'}
              title="Otwórz Naukę"
              subtitle={homeworkText(openHomework)}
              onPress={() => router.dismissTo('/learn')}
              last
            />
          </View>
        )}
      </Card>
    </Rise>
  );
}

const styles = StyleSheet.create({
  card: { gap: space.lg },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  texts: { flex: 1, minWidth: 0 },
  // The last line's own room is room enough below.
  lines: { marginBottom: -space.sm, borderTopWidth: 1 },
});
