import { useState } from 'react';
import { haptic } from '#/platform/touch/haptics';
import { Sheet, useOpened } from '#/ui';
import type { HomeworkItem } from '../types';
import { LessonsToPick } from './LessonsToPick';
import { COURSE_TASKS_TITLE, lessonTasks, type Loading, type PickerLesson } from './rules';
import { TasksToPick } from './TasksToPick';

type Props = {
  open: boolean;
  lessons: readonly PickerLesson[];
  items: readonly HomeworkItem[];
  lists: Loading;
  onClose: () => void;
  onPick: (item: HomeworkItem) => void;
};

/** Leads to the task to hand in: first its lesson, then the task. */
export function HomeworkPickerSheet(props: Props) {
  const { opening } = useOpened(null, props.open ? 'open' : null);
  return <Picker key={opening} {...props} />;
}

function Picker({ open, lessons, items, lists, onClose, onPick }: Props) {
  const [lessonId, setLessonId] = useState<string | null | undefined>();
  const lesson = lessonId === undefined ? undefined : lessons.find((one) => one.lessonId === lessonId);
  const choose = (id: string | null | undefined) => {
    haptic.select();
    setLessonId(id);
  };
  return (
    <Sheet
      open={open}
      onClose={onClose}
      title={lesson?.title ?? 'Prześlij zadanie'}
      subtitle={lesson ? (lesson.module ?? COURSE_TASKS_TITLE) : 'Wybierz lekcję'}
    >
      {lesson ? (
        <TasksToPick
          key={lesson.lessonId}
          tasks={lessonTasks(items, lesson.lessonId)}
          lists={lists}
          onBack={() => choose(undefined)}
          onPick={onPick}
        />
      ) : (
        <LessonsToPick lessons={lessons} lists={lists} onChoose={choose} />
      )}
    </Sheet>
  );
}
