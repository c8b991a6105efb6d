import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { looksLikeCode } from '#/content/code/looks';
import { withMath } from '#/content/formulas/tex';
import { isWebUrl, openWebLink } from '#/content/web-link';
import { SubmissionFiles } from '#/files/student/SubmissionFiles';
import { Button, Card, Chip, Columns, Labeled, MarkdownLite, MONO, Screen, Text } from '#/ui';
import { dotted } from '#/ui/text/dotted';
import { space } from '#/ui/theme';
import { whenLabel } from '../when';
import { applySuggestion, EMPTY_GRADE } from './grade';
import { GradeForm } from './GradeForm';
import { useGrading } from './grading';
import { AiPanel } from './suggestion/AiPanel';
import type { SubmissionDetail } from './types';

type Props = {
  detail: SubmissionDetail;
  student: string;
  course?: string;
  onBack: () => void;
  onRefresh: () => unknown;
};

export function SubmissionBody({ detail: latest, student, course, onBack, onRefresh }: Props) {
  const [draft, setDraft] = useState(EMPTY_GRADE);
  const grading = useGrading(latest, draft);
  // Until the next work opens, this one stays as the teacher saw it.
  const detail: SubmissionDetail = grading.busy ? { ...latest, status: 'SUBMITTED' } : latest;
  const isWaiting = detail.status === 'SUBMITTED';
  return (
    <Screen title={detail.assignmentTitle} subtitle={dotted(student, course)} onBack={onBack} onRefresh={onRefresh}>
      <Columns
        first={<Work detail={detail} />}
        second={
          <>
            <Verdict detail={detail} />
            <AiPanel
              detail={detail}
              onInsert={isWaiting ? (suggestion) => setDraft((now) => applySuggestion(now, suggestion)) : undefined}
            />
            {isWaiting && (
              <GradeForm max={detail.assignmentPoints} draft={draft} onDraft={setDraft} grading={grading} />
            )}
          </>
        }
      />
    </Screen>
  );
}

/** What was asked, and what the student made of it. */
function Work({ detail }: { detail: SubmissionDetail }) {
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

/** The grade or the return that a work already has. */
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
