import { hasFailed, isWaiting } from '#/api/read';
import { CourseSheet } from '../course/CourseSheet';
import type { MyPracticeCourses } from '../course/queries';
import { HomeworkPickerSheet } from '../homework/HomeworkPickerSheet';
import { HomeworkSheet } from '../homework/HomeworkSheet';
import type { useHomeworkSheet, useHomework, useHomeworkSummary } from '../homework/queries';
import { pickerLessons } from '../homework/rules';
import { GoalSheet } from '../practice/GoalSheet';
import { ReminderSheet } from '../reminder/ReminderSheet';
import { DailyReportSheet } from '../report/DailyReportSheet';
import { StreakSheet } from '../streak/StreakSheet';
import type { useTestStart } from '../tests/start';
import { TestStartSheet } from '../tests/TestStartSheet';
import { WithdrawalSheet } from '../withdrawal/WithdrawalSheet';
import type { LearnCourse } from './course';

export type LearnSheet = 'goal' | 'streak' | 'course' | 'reminder' | 'report' | 'homework' | 'withdrawal';

type LearnSheetsProps = {
  open: LearnSheet | null;
  onOpen: (sheet: LearnSheet | null) => void;
  mine: MyPracticeCourses;
  courseId: string;
  courseTitle: string;
  learn: LearnCourse;
  homework: ReturnType<typeof useHomework>;
  summary: ReturnType<typeof useHomeworkSummary>;
  openHomework: ReadonlyMap<string, number>;
  tasks: ReturnType<typeof useHomeworkSheet>;
  tests: ReturnType<typeof useTestStart>;
};

/** What opens over the learn tab, one at a time. */
export function LearnSheets(props: LearnSheetsProps) {
  const { open, onOpen, mine, courseId, courseTitle, learn, homework, summary, openHomework, tasks, tests } = props;
  const overview = learn.overview.data;
  const close = () => onOpen(null);
  return (
    <>
      <GoalSheet open={open === 'goal'} onClose={close} goal={overview?.dailyGoal.goal ?? 1} />
      <StreakSheet open={open === 'streak'} onClose={close} overview={overview} />
      <CourseSheet
        open={open === 'course'}
        onClose={close}
        courses={mine.courses}
        courseId={courseId}
        openHomework={openHomework}
      />
      <ReminderSheet open={open === 'reminder'} onClose={close} />
      <DailyReportSheet open={open === 'report'} onClose={close} courseId={courseId} />
      <HomeworkPickerSheet
        open={open === 'homework'}
        onClose={close}
        lessons={pickerLessons(summary.data, learn.path)}
        items={homework.items}
        lists={{
          isLoading: isWaiting(summary) || homework.isLoading,
          isError: hasFailed(summary) || homework.isError,
          onRetry: () => void Promise.all([summary.refetch(), homework.refetch()]),
        }}
        onPick={({ assignment }) => {
          if (assignment.submissionForm === 'REPORT') return onOpen('report');
          close();
          tasks.open(assignment.id);
        }}
      />
      <WithdrawalSheet open={open === 'withdrawal'} onClose={close} courseId={courseId} courseTitle={courseTitle} />
      <HomeworkSheet {...tasks.sheet} />
      <TestStartSheet {...tests.sheet} />
    </>
  );
}
