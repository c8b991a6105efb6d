import { WriteProblem } from '#/scheduling/writing/WriteProblem';
import { FormButtons, Sheet } from '#/ui';
import { useNewLesson, type NewLessonProps } from './planning';
import { SubjectFields } from './SubjectFields';
import { TermFields } from './TermFields';

/** Plans a lesson or a weekly series. Each opening is a new sheet. */
export function NewLessonSheet(props: NewLessonProps) {
  const { open, onClose } = props;
  const plan = useNewLesson(props);
  const { draft, write, save } = plan;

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
          disabled={write.clash !== null}
          onCancel={onClose}
          onSend={save}
        />
      }
    >
      <SubjectFields plan={plan} />
      <TermFields plan={plan} />
    </Sheet>
  );
}
