import { Button, Sheet } from '../../ui';
import { WriteProblem } from '../../scheduling/writing/WriteProblem';
import { useNewLesson, type NewLessonProps } from './planning';
import { SubjectFields } from './SubjectFields';
import { TermFields } from './TermFields';

/** Plans a lesson or a weekly series. Each opening is a new sheet. */
export function NewLessonSheet(props: NewLessonProps) {
  const { open, onClose } = props;
  const plan = useNewLesson(props);
  const { draft, write, save } = plan;
  const isBusy = write.busy !== null;
  const label = draft.repeat === 'once' ? 'Zaplanuj' : 'Utwórz cykl';

  return (
    <Sheet
      open={open}
      onClose={onClose}
      title="Nowa lekcja"
      wide="dialog"
      notice={<WriteProblem write={write} />}
      footer={
        <>
          <Button label="Anuluj" variant="ghost" onPress={onClose} />
          <Button
            label={isBusy ? 'Zapisywanie…' : label}
            variant="primary"
            loading={isBusy}
            disabled={write.clash !== null}
            onPress={save}
          />
        </>
      }
    >
      <SubjectFields plan={plan} />
      <TermFields plan={plan} />
    </Sheet>
  );
}
