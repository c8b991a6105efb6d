import { looksLikeCode } from '#/content/code/text';
import { SubmissionFiles } from '#/files/student/SubmissionFiles';
import { useNow } from '#/platform/clock';
import { Labeled, MONO, Text } from '#/ui';
import { dayLabel } from '../dates';
import { Panel } from '../ui/Panel';
import { attemptLabel } from './texts';
import type { Assignment, Submission } from './types';

const ownFiles = ({ attachments }: Submission) => attachments.filter(({ feedback }) => !feedback);

/** What the student has handed in last. */
export function HandedIn({ submission, form }: { submission: Submission; form: Assignment['submissionForm'] }) {
  const content = submission.content?.trim();
  const isCode = form !== 'LINK' && content && looksLikeCode(content);
  return (
    <Labeled label="Twoje oddanie">
      {content && (
        <Text numberOfLines={6} weight={500} style={isCode && { fontFamily: MONO }}>
          {content}
        </Text>
      )}
      <SubmissionFiles submissionId={submission.id} files={ownFiles(submission)} />
    </Labeled>
  );
}

/** Each try, the latest first, with what the teacher said. */
export function Attempts({ attempts, points }: { attempts: readonly Submission[]; points: number }) {
  const now = useNow();
  return (
    <Labeled label="Historia prób">
      {attempts.map((one) => {
        const comment = one.status === 'RETURNED' ? one.returnedFeedback : one.grade?.feedback;
        return (
          <Panel key={one.id}>
            <Text variant="caption" tone="muted">
              {`Próba ${one.attempt} · ${dayLabel(one.submittedAt, now)} · ${attemptLabel(one, points)}`}
            </Text>
            {one.content?.trim() && <Text numberOfLines={4}>{one.content}</Text>}
            <SubmissionFiles submissionId={one.id} files={ownFiles(one)} />
            {comment && <Text tone="text2">{`Nauczyciel: ${comment}`}</Text>}
          </Panel>
        );
      })}
    </Labeled>
  );
}
