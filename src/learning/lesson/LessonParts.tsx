import { StyleSheet, View } from 'react-native';
import type { CurriculumLesson } from '#/courses/curriculum/types';
import { useCurrentUser } from '#/session/auth';
import { Card, ErrorState, Rise, SectionTitle } from '#/ui';
import { space } from '#/ui/theme';
import { HomeworkRow } from '../homework/HomeworkRow';
import { HomeworkSheet } from '../homework/HomeworkSheet';
import { useHomeworkSheet } from '../homework/queries';
import { TEST_TYPES } from '../path/build';
import { useFinishLesson } from '../practice/queries';
import { CodeExams } from '../tests/CodeExams';
import { useTestStart } from '../tests/start';
import { TestCard } from '../tests/TestCard';
import { TestsFailed } from '../tests/TestsFailed';
import { TestStartSheet } from '../tests/TestStartSheet';
import { Classes } from './Classes';
import { Completion } from './Completion';
import { Locked } from './Locked';
import { Materials } from './Materials';
import type { LessonPageData } from './queries';
import { Topics } from './Topics';

type Props = { page: LessonPageData; courseId: string; lesson: CurriculumLesson; onQuiz: () => void };

/** All that belongs to a lesson: tests, homework, materials and classes. */
export function LessonParts({ page, courseId, lesson, onQuiz }: Props) {
  const { features } = useCurrentUser();
  const finish = useFinishLesson(courseId);
  const tests = useTestStart();
  const homework = useHomeworkSheet(page.homework.items);
  const { isUnlocked, isInteractive, selfPaced, node, tasks, test, moduleTest, classes, held } = page;
  const { id: lessonId, title } = lesson;

  return (
    <>
      {selfPaced && isUnlocked && node && (
        <Completion node={node} progress={page.progress} finish={finish} onQuiz={onQuiz} />
      )}
      {features.includes('CODE_TASKS') && <CodeExams courseId={courseId} lessonId={lessonId} />}
      {test && isUnlocked && isInteractive && (
        <TestCard item={test} title={title} onStart={(item) => tests.start(item, title)} onResume={tests.resume} />
      )}
      {TEST_TYPES.includes(lesson.type) && isUnlocked && isInteractive && page.tests.isError && (
        <TestsFailed retry={page.tests.retry} />
      )}
      {page.homework.isError && isUnlocked && (
        <View style={styles.section}>
          <SectionTitle title="Zadania domowe" />
          <ErrorState compact message="Nie udało się pobrać zadań." onRetry={() => void page.homework.refetch()} />
        </View>
      )}
      {tasks.length > 0 && isUnlocked && (
        <Rise index={2} style={styles.section}>
          <SectionTitle title="Zadania domowe" count={tasks.length} />
          <Card kind="rows">
            {tasks.map((item, index) => (
              <HomeworkRow
                key={item.assignment.id}
                item={item}
                last={index === tasks.length - 1}
                onOpen={({ assignment }) => homework.open(assignment.id)}
              />
            ))}
          </Card>
        </Rise>
      )}
      <Topics topics={lesson.topics} isUnlocked={isUnlocked} />
      {isUnlocked ? (
        <Materials lessonId={lessonId} courseId={courseId} lesson={page.lesson} />
      ) : (
        <Locked
          nextClassAt={classes.next?.startsAt ?? null}
          road={page.road}
          isSelfPaced={selfPaced}
          isEnded={page.isEnded}
        />
      )}
      {!selfPaced && (isUnlocked || held.length > 0) && (
        <Classes
          classes={classes}
          count={held.length}
          summaries={page.summaries}
          isDone={node?.classState === 'done'}
        />
      )}
      {moduleTest && (moduleTest.item || page.tests.isError) && (
        <Rise index={3} style={styles.section}>
          <SectionTitle title="Na koniec modułu" />
          {moduleTest.item ? (
            <TestCard
              item={moduleTest.item}
              title={moduleTest.title}
              onStart={(item) => tests.start(item, moduleTest.title)}
              onResume={tests.resume}
            />
          ) : (
            <TestsFailed retry={page.tests.retry} />
          )}
        </Rise>
      )}
      <TestStartSheet {...tests.sheet} />
      <HomeworkSheet {...homework.sheet} />
    </>
  );
}

const styles = StyleSheet.create({ section: { gap: space.sm } });
