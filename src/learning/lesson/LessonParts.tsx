/*
 * Arranges what belongs to a lesson below its head and decides which parts this student sees.
 * Self-paced lessons get the completion tile, the others their classes, and a locked lesson a
 * panel in place of its materials. The parts appear from the top down through a chain of loading
 * flags, so that nothing already on screen is pushed away. The start of tests and the homework
 * sheet are held here and shared by the parts that open them.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isWaiting } from '#/api/read';
import type { CurriculumLesson } from '#/courses/curriculum/types';
import { useCurrentUser } from '#/session/auth';
import { Card, ErrorState, Rise, SectionTitle, Skeleton } from '#/ui';
import { useFirstLoad } from '#/ui/first-load';
import { space } from '#/ui/theme';
import { HomeworkRow } from '../homework/HomeworkRow';
import { HomeworkSheet } from '../homework/HomeworkSheet';
import { useHomeworkSheet } from '../homework/queries';
import type { HomeworkItem } from '../homework/types';
import { TEST_TYPES } from '../path/build';
import { openAssignments } from '../path/next';
import { useFinishLesson } from '../practice/queries';
import { CodeExamCard } from '../tests/CodeExamCard';
import { useCodeExams } from '../tests/queries';
import { useTestStart } from '../tests/start';
import { TestCard } from '../tests/TestCard';
import { TestsFailed } from '../tests/TestsFailed';
import { TestStartSheet } from '../tests/TestStartSheet';
import { Classes } from './Classes';
import { CompletionTile } from './CompletionTile';
import { LockedPanel } from './LockedPanel';
import { Materials } from './Materials';
import type { LessonPageData } from './queries';
import { Topics } from './Topics';

type Props = { page: LessonPageData; courseId: string; lesson: CurriculumLesson; onQuiz: () => void };

/** All that belongs to a lesson: tests, homework, materials and classes. */
export function LessonParts({ page, courseId, lesson, onQuiz }: Props) {
  // A hook can't be skipped, so without the feature it is called with null for the course.
  const hasExams = useCurrentUser().features.includes('CODE_TASKS');
  const exams = useCodeExams(hasExams ? courseId : null);
  // Shared with the completion tile: the tile triggers it, and the refusal is read here as well.
  const finish = useFinishLesson(courseId);
  const tests = useTestStart();
  const homework = useHomeworkSheet(page.homework.items);
  const { isUnlocked, isInteractive, selfPaced, node, tasks, test, moduleTest, classes, held } = page;
  const { id: lessonId, title } = lesson;

  // Where lessons are read, questions and tests hold nobody up, unless the school asks for them at the end.
  // Whether it does is known only once the homework is complete.
  const [isRefused, setRefused] = useState(false);
  // Setting state while rendering makes React render again at once, and the check of isRefused
  // keeps that from looping. A refusal with assignments still open is explained by them, so only
  // one without any counts. Once set, it stays until the lesson is mounted anew.
  if (finish.data?.completed === false && openAssignments(finish.data) === 0 && !isRefused) setRefused(true);
  // False or undefined unless the lesson was refused and the practice data is there. The tile then
  // keeps the completion of the node.
  const completion = isRefused && page.practice?.completion;

  // Each part waits for those above, which would push it away.
  const isStandingLoading = useFirstLoad(page.isStandingLoading);
  // Each flag includes the one before it. While the exams are waiting, for example, tests,
  // homework, materials and classes all count as loading, even if their own data is there.
  const areExamsLoading = useFirstLoad(isStandingLoading || isWaiting(exams));
  const areTestsLoading = useFirstLoad(areExamsLoading || page.tests.isUnsure);
  const isHomeworkLoading = useFirstLoad(areTestsLoading || page.homework.isLoading);
  const areMaterialsLoading = useFirstLoad(isHomeworkLoading || isWaiting(page.lesson));
  // Last in the chain, so the module test at the bottom waits for the summaries too, which make
  // the rows above it grow.
  const areClassesLoading = useFirstLoad(
    areMaterialsLoading || classes.isLoading || page.summaries.some(({ isLoading }) => isLoading),
  );

  // Homework is drawn once the tests are settled, and the skeleton below it stays until the tasks
  // are in. Topics are shown for a locked lesson too, and so are its classes if any were held. The
  // module test doesn't depend on the lock. Both sheets stay mounted at the end, outside the
  // conditions, so a part that disappears doesn't take an open sheet with it.
  return (
    <>
      {selfPaced && isUnlocked && node && (
        <CompletionTile
          node={completion ? { ...node, completion } : node}
          progress={page.progress}
          finish={finish}
          onQuiz={onQuiz}
        />
      )}
      {hasExams && !isStandingLoading && <CodeExamCard courseId={courseId} lessonId={lessonId} />}
      {isUnlocked && (isInteractive || selfPaced) && !areExamsLoading && (
        <>
          {test && (
            <TestCard item={test} title={title} onStart={(item) => tests.start(item, title)} onResume={tests.resume} />
          )}
          {TEST_TYPES.includes(lesson.type) && page.tests.isError && <TestsFailed retry={page.tests.retry} />}
        </>
      )}
      {isUnlocked && !areTestsLoading && (
        <Homework tasks={tasks} {...page.homework} onOpen={({ assignment }) => homework.open(assignment.id)} />
      )}
      {isHomeworkLoading ? (
        <Skeleton rows={4} height={52} />
      ) : (
        <Topics topics={lesson.topics} isUnlocked={isUnlocked} />
      )}
      {isUnlocked && !isHomeworkLoading && <Materials lessonId={lessonId} courseId={courseId} lesson={page.lesson} />}
      {!isUnlocked && !isHomeworkLoading && (
        <LockedPanel
          nextClassAt={classes.next?.startsAt ?? null}
          road={page.road}
          isSelfPaced={selfPaced}
          isEnded={page.isEnded}
        />
      )}
      {!selfPaced && (isUnlocked || held.length > 0) && !areMaterialsLoading && (
        <Classes
          classes={classes}
          count={held.length}
          summaries={page.summaries}
          isDone={node?.classState === 'done'}
        />
      )}
      {moduleTest && (moduleTest.item || page.tests.isError) && !areClassesLoading && (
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

type HomeworkProps = Pick<LessonPageData['homework'], 'isError' | 'refetch'> & {
  tasks: LessonPageData['tasks'];
  onOpen: (item: HomeworkItem) => void;
};

/**
 * An error replaces the list even if some tasks are known. Without tasks nothing is drawn, not
 * even the heading.
 */
function Homework({ tasks, isError, refetch, onOpen }: HomeworkProps) {
  if (isError)
    return (
      <View style={styles.section}>
        <SectionTitle title="Zadania domowe" />
        <ErrorState compact message="Nie udało się pobrać zadań." onRetry={() => void refetch()} />
      </View>
    );
  if (tasks.length === 0) return null;
  return (
    <Rise index={2} style={styles.section}>
      <SectionTitle title="Zadania domowe" count={tasks.length} />
      <Card kind="rows">
        {tasks.map((item, index) => (
          <HomeworkRow key={item.assignment.id} item={item} last={index === tasks.length - 1} onOpen={onOpen} />
        ))}
      </Card>
    </Rise>
  );
}

/**
 * Used by the homework and by the module test, which keeps the gap under both headings equal.
 */
const styles = StyleSheet.create({ section: { gap: space.sm } });
