import { useEffect, useState } from 'react';
import { softKeyboard } from '#/platform/window/soft-keyboard';
import { Card, Columns, ErrorText, ScreenForm, Screen, Text } from '#/ui';
import { dotted } from '#/ui/text/dotted';
import { space } from '#/ui/theme';
import { TAKEN_TEXT } from '../failures';
import { AiPanel } from './AiPanel';
import { GradeForm } from './GradeForm';
import { useGrading } from './grading';
import { GivenVerdict, HandIn } from './HandIn';
import { applySuggestion } from './rules';
import type { AiSuggestion, GradeDraft, SubmissionDetail } from './types';

type Props = {
  detail: SubmissionDetail;
  student: string;
  course?: string;
  onBack: () => void;
  onRefresh: () => unknown;
};

export function SubmissionBody({ detail: latest, student, course, onBack, onRefresh }: Props) {
  const [taken, setTaken] = useState(0);
  const grading = useGrading(latest);
  const { draft, fill, discard } = grading;
  const [suggestion, setTyping] = useAtRest(latest.aiSuggestion);
  // Until the next hand-in opens, this one stays as the teacher saw it.
  const status = grading.busy ? 'SUBMITTED' : latest.status;
  const detail: SubmissionDetail = { ...latest, status, aiSuggestion: suggestion };
  const isWaiting = status === 'SUBMITTED';

  const takeOver = ({ points, comment }: AiSuggestion) => {
    const isThere = draft.comment.includes(comment ?? '');
    fill(applySuggestion(draft, { points, comment: isThere ? '' : comment }), { points, comment });
    setTaken(taken + 1);
  };
  return (
    <Screen title={detail.assignmentTitle} subtitle={dotted(student, course)} onBack={onBack} onRefresh={onRefresh}>
      <Columns
        first={<HandIn detail={detail} />}
        second={
          <>
            <GivenVerdict detail={detail} />
            {grading.isLate && <TooLate draft={draft} />}
            <AiPanel detail={detail} onInsert={isWaiting ? takeOver : undefined} isLocked={grading.busy !== null} />
            {isWaiting && (
              <ScreenForm onDiscard={discard}>
                <GradeForm max={detail.assignmentPoints} taken={taken} onTyping={setTyping} grading={grading} />
              </ScreenForm>
            )}
          </>
        }
      />
    </Screen>
  );
}

const REST_MS = 700;

/**
 * A suggestion that comes while the teacher types waits: it would push the field away, or a button from under the
 * finger. That one was ordered shows at once, or it would be ordered and paid for again.
 */
function useAtRest(latest: SubmissionDetail['aiSuggestion']) {
  const [isTyping, setTyping] = useState(false);
  const [isResting, setResting] = useState(true);
  const [shown, setShown] = useState(latest);
  useEffect(() => {
    const timer = setTimeout(() => setResting(!isTyping), isTyping ? 0 : REST_MS);
    return () => clearTimeout(timer);
  }, [isTyping]);
  // A field keeps the focus after its keyboard was put away.
  useEffect(() => softKeyboard.onHidden(() => setTyping(false)), []);
  useEffect(() => softKeyboard.onShown(() => setTyping(true)), []);
  const isDue = (isResting && !isTyping) || latest?.status === 'PENDING';
  if (isDue && shown !== latest) setShown(latest);
  return [shown, setTyping] as const;
}

/** What a teacher had entered when a colleague was faster. */
const TooLate = ({ draft: { points, comment } }: { draft: GradeDraft }) => (
  <Card kind="panel" style={{ gap: space.sm }}>
    <ErrorText live>{TAKEN_TEXT}</ErrorText>
    {points && <Text selectable tone="text2">{`Punkty: ${points}`}</Text>}
    {comment && (
      <Text selectable tone="text2">
        {comment}
      </Text>
    )}
  </Card>
);
