import { useLocalSearchParams } from 'expo-router';
import { hasFailed } from '#/api/read';
import { ToTab, useGoBack } from '#/platform/window/go-back';
import { useCurrentUser } from '#/session/auth';
import { useCourses, useUserDirectory } from '#/session/people/directory';
import { ErrorState, Screen, Skeleton } from '#/ui';
import { useSubmission } from './queries';
import { SubmissionBody } from './SubmissionBody';

export function SubmissionScreen() {
  const { id } = useLocalSearchParams<{ id: string }>();
  return useCurrentUser().isStaff ? <Submission id={id} /> : <ToTab />;
}

/** A student's hand-in, and the form to grade it. */
function Submission({ id }: { id: string }) {
  const submission = useSubmission(id);
  const { data } = submission;
  const { name } = useUserDirectory([data?.studentId]);
  const { title } = useCourses();
  const goBack = useGoBack('/work');
  if (data) {
    return (
      <SubmissionBody
        key={data.id}
        detail={data}
        student={name(data.studentId) ?? 'Uczeń'}
        course={title(data.courseId)}
        onBack={goBack}
        onRefresh={submission.refetch}
      />
    );
  }
  return (
    <Screen title="Praca" onBack={goBack}>
      {hasFailed(submission) ? (
        <ErrorState message="Nie udało się pobrać pracy." onRetry={() => void submission.refetch()} />
      ) : (
        <Skeleton rows={4} />
      )}
    </Screen>
  );
}
