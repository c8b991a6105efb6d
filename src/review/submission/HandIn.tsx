import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { looksLikeCode } from '#/content/code/text';
import { withMath } from '#/content/formulas';
import { isWebUrl, openWebLink } from '#/content/web-link';
import { SubmissionFiles } from '#/files/student/SubmissionFiles';
import { Button, Card, Chip, Labeled, MarkdownLite, MONO, Text } from '#/ui';
import { space } from '#/ui/theme';
import { whenLabel } from '../queues/texts';
import type { SubmissionDetail } from './types';

/** What was asked, and what the student made of it. */
export function HandIn({ detail }: { detail: SubmissionDetail }) {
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

/** The grade or the return that it already has. */
export function GivenVerdict({ detail: { id, status, grade, returned, attachments } }: { detail: SubmissionDetail }) {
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
