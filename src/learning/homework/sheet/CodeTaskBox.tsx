import { hasFailed, isWaiting } from '#/api/read';
import { ErrorState, Skeleton, Text } from '#/ui';
import { useMyCodeTask } from '../queries';
import { Panel } from './Panel';

/** How the student stands in a task that is solved in the code editor. */
export function CodeTaskBox({ assignmentId }: { assignmentId: string }) {
  const task = useMyCodeTask(assignmentId);
  const last = task.data?.lastSubmission;
  const isOpen = task.data && task.data.status !== 'PASSED' && task.data.status !== 'EXCUSED';
  return (
    <Panel>
      {isOpen && (
        <Text variant="caption" tone="muted">
          Start we wtyczce
        </Text>
      )}
      {isWaiting(task) && <Skeleton rows={1} height={32} />}
      {hasFailed(task) && (
        <ErrorState compact message="Nie udało się wczytać stanu zadania." onRetry={() => void task.refetch()} />
      )}
      {task.data && (
        <>
          <Text>{`Próby: ${task.data.attempts}`}</Text>
          <Text>
            {last
              ? `Ostatni wynik: ${last.score}/100 · ${last.points} pkt · testy ${last.tests.passed}/${last.tests.total}`
              : 'Brak oddań.'}
          </Text>
        </>
      )}
    </Panel>
  );
}
