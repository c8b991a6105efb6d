import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { looksLikeCode } from '#/content/code/text';
import { withMath } from '#/content/formulas';
import { isWebUrl, openWebLink } from '#/content/web-link';
import { SubmissionFiles } from '#/files/student/SubmissionFiles';
import { softKeyboard } from '#/platform/window/soft-keyboard';
import { Button, Card, Chip, Columns, ErrorText, Labeled, MarkdownLite, MONO, Screen, Text } from '#/ui';
import { dotted } from '#/ui/text/dotted';
import { space } from '#/ui/theme';
import { TAKEN_TEXT } from '../failures';
import { whenLabel } from '../queues/texts';
import { GradeForm } from './GradeForm';
import { useGrading } from './grading';
import { applySuggestion, EMPTY_GRADE } from './rules';
import { AiPanel } from './suggestion/AiPanel';
import type { AiSuggestion } from './suggestion/types';
import type { GradeDraft, SubmissionDetail } from './types';

type Props = {
  detail: SubmissionDetail;
  student: string;
  course?: string;
  onBack: () => void;
  onRefresh: () => unknown;
};

export function SubmissionBody({ detail: latest, student, course, onBack, onRefresh }: Props) {
  const [draft, setDraft] = useState(EMPTY_GRADE);
  const [taken, setTaken] = useState(0);
  const grading = useGrading(latest, draft);
  const [suggestion, setTyping] = useAtRest(latest.aiSuggestion);
  // Until the next hand-in opens, this one stays as the teacher saw it.
  const status = grading.busy ? 'SUBMITTED' : latest.status;
  const detail: SubmissionDetail = { ...latest, status, aiSuggestion: suggestion };
  const isWaiting = status === 'SUBMITTED';

  const takeOver = ({ points, comment }: AiSuggestion) => {
    setDraft((now) => applySuggestion(now, { points, comment: now.comment.includes(comment ?? '') ? '' : comment }));
    setTaken(taken + 1);
  };
  return (
    <Screen title={detail.assignmentTitle} subtitle={dotted(student, course)} onBack={onBack} onRefresh={onRefresh}>
      <Columns
        first={<HandIn detail={detail} />}
        second={
          <>
            <Verdict detail={detail} />
            {grading.isLate && <TooLate draft={draft} />}
            <AiPanel detail={detail} onInsert={isWaiting ? takeOver : undefined} />
            {isWaiting && (
              <GradeForm
                max={detail.assignmentPoints}
                draft={draft}
                onDraft={setDraft}
                taken={taken}
                onTyping={setTyping}
                grading={grading}
              />
            )}
          </>
        }
      />
    </Screen>
  );
}

const REST_MS = 700;

/**
 * A suggestion that comes while one types waits, or it would push the field away, or a button from under the finger.
 */
function useAtRest<Value>(latest: Value) {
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
  if (isResting && !isTyping && shown !== latest) setShown(latest);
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

/** What was asked, and what the student made of it. */
function HandIn({ detail }: { detail: SubmissionDetail }) {
  const router = useRouter();
  const { id, attempt, submittedAt, late, status, instructions, attachments, previousAttemptId } = detail;
  const files = attachments.filter(({ feedback }) => !feedback);
  const content = detail.content?.trim();
  return (
    <>
      <View style={styles.chips}>
        <Chip label={`Próba ${attempt}`} />
        <Chip label={`Oddano ${whenLabel(submittedAt)}`} tone="muted" />
        {late && <Chip label="Po terminie" tone="warn" />}
        {status === 'GRADED' && <Chip label="Oceniona" tone="positive" />}
        {status === 'RETURNED' && <Chip label="Zwrócona" tone="info" />}
      </View>
      {instructions && (
        <Card kind="panel">
          <Labeled label="Zadanie">
            <MarkdownLite compact text={withMath(instructions)} />
          </Labeled>
        </Card>
      )}
      <Card kind="panel">
        <Labeled label="Odpowiedź ucznia">
          {content && (
            <Text selectable style={looksLikeCode(content) && { fontFamily: MONO }}>
              {content}
            </Text>
          )}
          {isWebUrl(content) && (
            <Button size="sm" icon="link" label="Otwórz link" onPress={() => void openWebLink(content)} />
          )}
          {!content && files.length === 0 && <Text tone="muted">Bez treści.</Text>}
          <SubmissionFiles submissionId={id} files={files} />
        </Labeled>
      </Card>
      {previousAttemptId && (
        <Button
          icon="clock"
          label="Poprzednia próba"
          onPress={() => router.replace({ pathname: '/work/[id]', params: { id: previousAttemptId } })}
        />
      )}
    </>
  );
}

/** The grade or the return that a hand-in already has. */
function Verdict({ detail: { id, status, grade, returned, attachments } }: { detail: SubmissionDetail }) {
  const given =
    status === 'GRADED' && grade
      ? { title: `Ocena: ${grade.points} / ${grade.maxPoints} pkt`, comment: grade.comment }
      : status === 'RETURNED' && returned
        ? { title: 'Zwrócona do poprawy', comment: returned.comment }
        : null;
  if (!given) return null;
  return (
    <Card kind="panel" style={{ gap: space.sm }}>
      <Text variant="section" tone="hi" role="heading" aria-level={2}>
        {given.title}
      </Text>
      {given.comment && <Text tone="text2">{given.comment}</Text>}
      <SubmissionFiles submissionId={id} files={attachments.filter(({ feedback }) => feedback)} />
    </Card>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
});
