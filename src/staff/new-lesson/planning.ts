import { useQuery } from '@tanstack/react-query';
import { readState } from '#/api/read';
import { studentEnrollmentsQuery } from '#/courses/enrollments';
import type { PlanSender } from '#/scheduling/lessons/find';
import { useLessonActions } from '#/scheduling/lessons/queries';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useGroups } from '#/scheduling/people/queries';
import {
  defaultLessonTeacher,
  groupLessonTarget,
  lessonParticipant,
  lessonTeacherPool,
} from '#/scheduling/people/rules';
import { useLessonSeriesActions } from '#/scheduling/series/queries';
import { startsThen, termAt } from '#/scheduling/terms/rules';
import { requestErrorMessage } from '#/scheduling/writing/failures';
import { useScheduleWrite } from '#/scheduling/writing/write';
import { usePeople, useCourses } from '#/session/people/directory';
import { deviceZone } from '#/ui/dates';
import { useDraft } from '#/ui/draft';
import { draftOf, lessonAt, plannedNotice, problemOf, seriesRule, type LessonDraft, type LessonPreset } from './rules';

/** What a lesson can be about: the courses that the student is enrolled in, or all while nobody is chosen. */
function useCourseChoices(studentId: string, enabled: boolean) {
  const query = useQuery(studentEnrollmentsQuery(studentId, enabled && studentId !== ''));
  const { courses, course, ...directory } = useCourses();
  const enrollments = readState(query);
  const active = (query.data ?? []).filter(({ status }) => status === 'ACTIVE');
  const activeIds = new Set(active.map(({ courseId }) => courseId));

  return {
    choices: studentId ? courses.filter(({ id }) => activeIds.has(id)) : courses,
    course,
    activeIds,
    /** The student's own teacher in a course. */
    teacherIn: (courseId: string) => active.find((one) => one.courseId === courseId)?.instructorId ?? '',
    isLoading: directory.isLoading || enrollments.isLoading,
    isError: directory.isError || enrollments.isError,
    refetch: () => Promise.all([directory.refetch(), enrollments.refetch()]),
  };
}

export type NewLessonProps = {
  open: boolean;
  onClose: () => void;
  /** The proposed start. */
  start: Date;
  preset?: LessonPreset;
  /** Names that start, and whom the lesson was proposed for. */
  begun: string;
  planning: PlanSender;
  lessons: readonly ScheduledLesson[];
};

/** A lesson or a series being planned: what was chosen, what there is to choose from, and the write. */
export function useNewLesson({ open, onClose, start, preset, begun, planning, lessons }: NewLessonProps) {
  const { create: createLesson } = useLessonActions(planning);
  const { create: createSeries } = useLessonSeriesActions(planning);
  const { run, ...write } = useScheduleWrite(open);
  // One plan is kept at most, and shows again only where it was begun.
  const [plan, setPlan] = useDraft<{ begun: string; draft: LessonDraft } | null>('new-lesson', null, write);
  const draft = plan?.begun === begun ? plan.draft : draftOf(start, preset);

  const { groups, isLoading: isLoadingGroups } = useGroups(open);
  const { studentId, groupId, minutes, repeat } = draft;
  const courses = useCourseChoices(studentId, open);
  const [first, second] = courses.activeIds;
  const onlyCourse = draft.isCourseChosen || second ? undefined : first;
  const ownCourse = onlyCourse ?? draft.courseId;

  const mode = groups.length > 0 ? draft.mode : 'student';
  const group = mode === 'group' ? groupLessonTarget(groups, groupId) : null;
  const courseId = group?.courseId ?? ownCourse;
  const ownTeacher = courses.teacherIn(courseId);
  const usual = lessonTeacherPool(courses.course(courseId)?.instructorIds, ownTeacher);
  // Whoever gave the last lesson can give the next, even if neither the course nor the student names them.
  const teachers = preset?.courseId === courseId ? lessonTeacherPool(usual, preset.instructorId ?? '') : usual;
  const teacherId = group?.instructorId ?? defaultLessonTeacher(teachers, draft.instructorId, ownTeacher);
  const { name: nameOf } = usePeople([studentId, teacherId, ...teachers]);

  const term = termAt(draft.start, minutes);
  const participant = lessonParticipant(mode, studentId, groupId, groups);
  // What was sent may stand in the calendar before its reply is here, or without one.
  const isSent = (lesson: ScheduledLesson) =>
    startsThen(lesson, term.startsAt) && (group ? lesson.groupId === groupId : lesson.studentId === studentId);
  const about = { courseId, instructorId: teacherId || undefined, ...participant };
  const common = {
    check: () => problemOf({ mode, participant, courseId, activeIds: courses.activeIds }),
    lost: 'Nie udało się zaplanować lekcji.',
    failed: requestErrorMessage,
    notice: plannedNotice,
    done: onClose,
  };

  const planLesson = () =>
    run({
      ...common,
      send: (force) => createLesson.mutateAsync({ ...about, ...term, ...(force && { force }) }),
      forcible: true,
    });

  const planSeries = () =>
    run({
      ...common,
      send: () =>
        createSeries.mutateAsync({
          ...about,
          rrule: seriesRule(draft),
          dtStart: term.startsAt,
          durationMinutes: minutes,
          timezone: deviceZone(),
        }),
    });

  return {
    draft,
    edit: (change: Partial<LessonDraft>) => {
      // Another student keeps the course, also one that nobody has tapped.
      setPlan({ begun, draft: { ...draft, courseId: ownCourse, ...change } });
      // An error, or an offer to save over other lessons, is about the very lesson that it was shown for.
      write.clearProblem();
    },
    mode,
    groups,
    isLoadingGroups,
    group,
    courses,
    courseId,
    teachers,
    teacherId,
    nameOf,
    inTheWay: lessonAt(write.last === null ? lessons : lessons.filter((one) => !isSent(one)), teacherId, term),
    write,
    save: () => void (repeat === 'once' ? planLesson() : planSeries()),
  };
}

export type LessonPlan = ReturnType<typeof useNewLesson>;
