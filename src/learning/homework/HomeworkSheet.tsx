import { useState } from 'react';
import { withMath } from '#/content/formulas';
import { StudentFilesField } from '#/files/student/StudentFilesField';
import { AiLabel, Button, FormError, MarkdownLite, Sheet, Text, useOpened, ErrorText, Input, Labeled } from '#/ui';
import { assignmentAiLabel } from '#/ui/marks/ai-label';
import { groupDigits } from '#/ui/numbers';
import { Panel } from '../ui/Panel';
import { UnsentText } from '../ui/UnsentText';
import { useHandIn, type HandInForm } from './hand-in';
import { Attempts, HandedIn } from './HandedIn';
import { useHomework } from './queries';
import { attemptsOf, canHandIn, homeworkAction } from './rules';
import { CodeTaskBox, Standing } from './Standing';
import { TOO_LATE_TEXT } from './texts';
import type { HomeworkItem } from './types';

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
  return shown && <HomeworkForm key={opening} {...rest} item={shown} open={item !== null} />;
}

const PRACTICE_TEXT =
  'To zadana powtórka z lekcji wskazanych przez nauczyciela. Wynik zapisze się sam po skończonej sesji.';

function HomeworkForm({ item, open, onClose, onPractice }: Props & { item: HomeworkItem; open: boolean }) {
  const { assignment, submission, state } = item;
  const { submissions } = useHomework(assignment.courseId, open);
  const work = useHandIn(item, open, onClose);
  const action = homeworkAction(item);
  const isOpen = canHandIn(item);
  const { submissionForm, instructions, codeTask, id, title, points } = assignment;
  const shown = submission?.status !== 'RETURNED' && submissionForm !== 'PRACTICE' ? submission : null;
  const allAttempts = attemptsOf(submissions, id);
  const attempts = allAttempts.filter((one) => one.id !== shown?.id);

  return (
    <Sheet
      open={open}
      onClose={onClose}
      wide="dialog"
      title={title}
      subtitle="Zadanie domowe"
      notice={isOpen && <FormError>{work.error}</FormError>}
      footer={
        isOpen ? (
          <Button
            block
            variant="primary"
            size="lg"
            icon="send"
            label={work.isCorrection ? 'Oddaj poprawione' : 'Oddaj'}
            disabled={!work.check.ok}
            loading={work.isBusy}
            onPress={work.handIn}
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
      {state === 'closed' && !submission && <Text tone="muted">{TOO_LATE_TEXT}</Text>}
      {shown && <HandedIn submission={shown} form={submissionForm} />}
      {isOpen ? (
        <HandInFields work={work} />
      ) : (
        <>
          {/* Why the text below was not taken. */}
          <FormError>{work.error}</FormError>
          <UnsentText place={work.place} typed={[work.text]} stored={allAttempts.map(({ content }) => content)} />
        </>
      )}
      {attempts.length > 0 && <Attempts attempts={attempts} points={points} />}
    </Sheet>
  );
}

const COUNTED_FROM = 50_000;

const countHint = ({ length }: string) =>
  length > COUNTED_FROM ? `${groupDigits(String(length))} / 60 000 znaków` : undefined;

/** Where the work is written and its files are added. */
function HandInFields({ work }: { work: HandInForm }) {
  const { form, text, setText, check, files, isCorrection, handIn } = work;
  const [isLinkLeft, setLinkLeft] = useState(false);
  const label = form === 'FILE' ? 'Komentarz (opcjonalnie)' : isCorrection ? 'Poprawione oddanie' : 'Twoje oddanie';
  const error = check.ok || (form === 'LINK' && !isLinkLeft) ? null : check.error;

  if (form === 'LINK') {
    return (
      <Labeled label={label} hint="Link do repozytorium, dokumentu albo nagrania.">
        <Input
          isKept
          value={text}
          onChangeText={setText}
          onBlur={() => setLinkLeft(true)}
          onSubmitEditing={handIn}
          returnKeyType="send"
          inputMode="url"
          autoCapitalize="none"
          autoCorrect={false}
          placeholder="https://…"
          aria-label="Link do rozwiązania"
        />
        <ErrorText live>{error}</ErrorText>
      </Labeled>
    );
  }
  const isFile = form === 'FILE';
  return (
    <>
      <Labeled label={label} hint={countHint(text)}>
        <Input
          isKept
          multiline
          value={text}
          onChangeText={setText}
          placeholder={isFile ? 'Dopisz komentarz do plików' : 'Napisz albo wklej rozwiązanie'}
          aria-label={isFile ? 'Komentarz do plików' : 'Rozwiązanie'}
          style={{ minHeight: isFile ? 80 : 150, maxHeight: 280 }}
        />
        <ErrorText live>{error}</ErrorText>
      </Labeled>
      <Labeled label={isFile ? 'Pliki' : 'Pliki (opcjonalnie)'}>
        <StudentFilesField controller={files} />
      </Labeled>
    </>
  );
}
