import { withMath } from '#/content/formulas/tex';
import { AiLabel, Button, FormError, MarkdownLite, Sheet, Text, useOpened } from '#/ui';
import { assignmentAiLabel } from '#/ui/marks/ai-label';
import { useHomework } from '../queries';
import { attemptsOf, homeworkAction } from '../rules';
import type { HomeworkItem } from '../types';
import { AnswerFields } from './AnswerFields';
import { CodeTaskBox } from './CodeTaskBox';
import { Attempts, HandedIn } from './HandedIn';
import { useHandIn } from './handing-in';
import { Panel } from './Panel';
import { Standing } from './Standing';

type Props = {
  /** The task to show, as it stands now; null closes the sheet. */
  item: HomeworkItem | null;
  onClose: () => void;
  /** Starts the practice that the task consists of. */
  onPractice: (item: HomeworkItem) => void;
};

/** One task: what is asked, how it stands, and the way to hand it in. */
export function HomeworkSheet({ item, ...rest }: Props) {
  const { value: shown, opening } = useOpened(item, item?.assignment.id ?? null);
  return shown && <Task key={opening} {...rest} item={shown} open={item !== null} />;
}

const PRACTICE_TEXT =
  'To zadana powtórka z lekcji wskazanych przez nauczyciela. Wynik zapisze się sam po skończonej sesji.';

function Task({ item, open, onClose, onPractice }: Props & { item: HomeworkItem; open: boolean }) {
  const { assignment, submission, state } = item;
  const { submissions } = useHomework(assignment.courseId, open);
  const answer = useHandIn(item, open, onClose);
  const action = homeworkAction(item);
  const canHandIn = action === 'submit' || action === 'resubmit';
  const { submissionForm, instructions, codeTask, id, title, points } = assignment;
  const shown = state !== 'returned' && submissionForm !== 'PRACTICE' ? submission : null;
  const attempts = attemptsOf(submissions, id).filter((one) => one.id !== shown?.id);

  return (
    <Sheet
      open={open}
      onClose={onClose}
      wide="dialog"
      title={title}
      subtitle="Zadanie domowe"
      notice={canHandIn && <FormError>{answer.error}</FormError>}
      footer={
        canHandIn ? (
          <Button
            block
            variant="primary"
            size="lg"
            icon="send"
            label={answer.isCorrection ? 'Oddaj poprawione' : 'Oddaj'}
            disabled={!answer.check.ok}
            loading={answer.isBusy}
            onPress={answer.handIn}
          />
        ) : (
          action === 'practice' && (
            <Button
              block
              variant="primary"
              size="lg"
              icon="repeat"
              label="Zrób powtórkę"
              onPress={() => onPractice(item)}
            />
          )
        )
      }
    >
      <Standing item={item} />
      <AiLabel label={assignmentAiLabel(assignment)} />
      {instructions?.trim() && (
        <Panel>
          <MarkdownLite compact text={withMath(instructions)} />
        </Panel>
      )}
      {codeTask && <CodeTaskBox assignmentId={id} />}
      {action === 'practice' && <Text>{PRACTICE_TEXT}</Text>}
      {state === 'closed' && !submission && (
        <Text tone="muted">Termin minął, a nauczyciel nie przyjmuje spóźnionych oddań.</Text>
      )}
      {shown && <HandedIn submission={shown} form={submissionForm} />}
      {canHandIn && <AnswerFields answer={answer} />}
      {attempts.length > 0 && <Attempts attempts={attempts} points={points} />}
    </Sheet>
  );
}
