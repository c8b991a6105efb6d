/*
 * Gathers the sheets of the learn tab and ties them to the course data. Most are driven by one
 * name held in the parent: a sheet is open when the name is its own, and closing sets the name to
 * null. The homework and test sheets take their whole state from objects made by the parent's
 * hooks instead. The homework picker links the two ways, passing a picked task on to the report or
 * to the homework sheet.
 */
import { StyleSheet, View } from 'react-native';
import { hasFailed, isWaiting } from '#/api/read';
import { Sheet } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import { CourseSheet } from '../course/CourseSheet';
import type { MyPracticeCourses } from '../course/queries';
import { HomeworkPickerSheet } from '../homework/HomeworkPickerSheet';
import { HomeworkSheet } from '../homework/HomeworkSheet';
import type { useHomeworkSheet } from '../homework/queries';
import { pickerLessons } from '../homework/rules';
import { GoalSheet } from '../practice/GoalSheet';
import { StreakSummary } from '../practice/StreakSummary';
import type { PracticeOverview } from '../practice/types';
import { ReminderSettings } from '../reminder/ReminderSettings';
import { DailyReportSheet } from '../report/DailyReportSheet';
import type { useTestStart } from '../tests/start';
import { TestStartSheet } from '../tests/TestStartSheet';
import { WithdrawalSheet } from '../withdrawal/WithdrawalSheet';
import type { LearnCourse } from './queries';

/**
 * Import this with `import type`. A plain import could pull the module into the tab's first load,
 * which the lazy view is there to avoid. `homework` names the picker, not the sheet of a single
 * task.
 */
export type LearnSheet = 'goal' | 'streak' | 'course' | 'reminder' | 'report' | 'homework' | 'withdrawal';

type LearnSheetsProps = {
  open: LearnSheet | null;
  onOpen: (sheet: LearnSheet | null) => void;
  mine: MyPracticeCourses;
  courseId: string;
  learn: LearnCourse;
  /**
   * This and `test` come from the parent, which also opens them from outside the sheets. The hooks
   * are imported here for their types only.
   */
  task: ReturnType<typeof useHomeworkSheet>;
  test: ReturnType<typeof useTestStart>;
};

/** What opens over the learn tab, one at a time. */
export function LearnSheets({ open, onOpen, mine, courseId, learn, task, test }: LearnSheetsProps) {
  const { homework, homeworkSummary: summary } = learn;
  // Undefined until the overview has loaded. The goal sheet then gets a goal of 1, and the streak
  // sheet leaves out its summary.
  const overview = learn.overview.data;
  const close = () => onOpen(null);
  return (
    <>
      <GoalSheet open={open === 'goal'} onClose={close} courseId={courseId} goal={overview?.dailyGoal.goal ?? 1} />
      <StreakSheet open={open === 'streak'} onClose={close} overview={overview} />
      <CourseSheet
        open={open === 'course'}
        onClose={close}
        courses={mine.courses}
        courseId={courseId}
        openHomework={learn.openHomework}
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
          // The picker draws on two reads, so it is loading or failed when either one is, and a
          // retry repeats both.
          onRetry: () => void Promise.all([summary.refetch(), homework.refetch()]),
        }}
        onPick={({ assignment }) => {
          // A task handed in as a report has no sheet of its own. Setting the name to `report`
          // already closes the picker, so `close` must not follow: it would set the name back to
          // null.
          if (assignment.submissionForm === 'REPORT') return onOpen('report');
          // The task's sheet has separate state, so opening it would not close the picker by
          // itself. Without this call both would be open.
          close();
          task.open(assignment.id);
        }}
      />
      <WithdrawalSheet open={open === 'withdrawal'} onClose={close} courseId={courseId} courseTitle={learn.title} />
      <HomeworkSheet {...task.sheet} />
      <TestStartSheet {...test.sheet} />
    </>
  );
}

function ReminderSheet({ open, onClose }: { open: boolean; onClose: () => void }) {
  return (
    <Sheet
      open={open}
      onClose={onClose}
      wide="dialog"
      title="Przypomnienie o nauce"
      subtitle="Krótka sesja codziennie = seria, która rośnie"
    >
      <ReminderSettings bare />
    </Sheet>
  );
}

type StreakSheetProps = { open: boolean; onClose: () => void; overview: PracticeOverview | undefined };

/**
 * The reminder settings do not depend on the overview, so they show even while there is no summary
 * above them.
 */
function StreakSheet({ open, onClose, overview }: StreakSheetProps) {
  const { c } = useTheme();
  return (
    <Sheet open={open} onClose={onClose} title="Twoja seria" subtitle="Dni z co najmniej jedną sesją, z rzędu">
      {overview && <StreakSummary overview={overview} />}
      <View style={[styles.reminder, { borderTopColor: c.line }]}>
        <ReminderSettings bare />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({ reminder: { marginTop: space.sm, paddingTop: space.md, borderTopWidth: 1 } });
