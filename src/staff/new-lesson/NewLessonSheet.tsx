import { usePlanSender } from '#/scheduling/lessons/find';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { WriteProblem } from '#/scheduling/writing/WriteProblem';
import { FormButtons, Sheet, Skeleton, useOpened } from '#/ui';
import { useFirstLoad } from '#/ui/first-load';
import { height } from '#/ui/theme';
import { useNewLesson, type NewLessonProps } from './planning';
import type { LessonPreset } from './rules';
import { SubjectFields } from './SubjectFields';
import { TermFields } from './TermFields';

type Props = {
  /** The proposed start, and what is known of the lesson; null closes the sheet. */
  planned: { start: Date; preset?: LessonPreset } | null;
  /** Those that may be in the way. */
  lessons: readonly ScheduledLesson[];
  onClose: () => void;
};

/** Plans a lesson or a weekly series. Each opening is a new form. */
export function NewLessonSheet({ planned, ...host }: Props) {
  const { value, opening } = useOpened(planned, planned && String(planned.start.getTime()));
  const begun = [value?.start.getTime(), value?.preset?.studentId].join();
  const planning = usePlanSender(begun);
  return (
    value && (
      <NewLessonForm key={opening} {...host} {...value} begun={begun} planning={planning} open={planned !== null} />
    )
  );
}

function NewLessonForm(props: NewLessonProps) {
  const { open, onClose } = props;
  const plan = useNewLesson(props);
  const { draft, courses, write, save } = plan;
  const isFirstLoad = useFirstLoad(courses.isLoading);

  return (
    <Sheet
      open={open}
      onClose={onClose}
      title="Nowa lekcja"
      wide="dialog"
      notice={<WriteProblem write={write} />}
      footer={
        <FormButtons
          label={draft.repeat === 'once' ? 'Zaplanuj' : 'Utwórz cykl'}
          busyLabel="Zapisywanie…"
          isBusy={write.busy !== null}
          disabled={isFirstLoad || write.clash !== null}
          onCancel={onClose}
          onSend={save}
        />
      }
    >
      <SubjectFields plan={plan} />
      {isFirstLoad ? <Skeleton rows={5} height={height.field} /> : <TermFields plan={plan} />}
    </Sheet>
  );
}
