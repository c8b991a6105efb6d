import { ActionLine } from '../ui/ActionLine';
import { useActiveEnrollment, useWithdrawalRequests } from './queries';
import { withdrawalState } from './rules';

type WithdrawalLineProps = { courseId: string; onOpen: () => void; last?: boolean };

const LOOKS = {
  REQUESTED: { subtitle: 'Prośba wysłana', tone: 'info' },
  REJECTED: { subtitle: 'Prośba odrzucona', tone: 'warn' },
} as const;

const isKnown = (state: string | null): state is keyof typeof LOOKS => state !== null && Object.hasOwn(LOOKS, state);

/** The way out of a course, and where a request for it stands. Only a running enrollment has one. */
export function WithdrawalLine({ courseId, onOpen, last }: WithdrawalLineProps) {
  const enrollment = useActiveEnrollment(courseId);
  const requests = useWithdrawalRequests();
  if (!enrollment) return null;

  const state = withdrawalState(requests.data, enrollment.id);
  return (
    <ActionLine
      icon="logout"
      title="Zrezygnuj z kursu"
      {...(isKnown(state) && LOOKS[state])}
      onPress={() => state !== 'REQUESTED' && onOpen()}
      last={last}
    />
  );
}
