import { FormError } from '#/ui';
import { ConflictNotice } from './ConflictNotice';
import type { useScheduleWrite } from './write';

type Props = {
  write: Pick<ReturnType<typeof useScheduleWrite>, 'busy' | 'error' | 'clash' | 'dropClash'>;
  /** Staff may save over another lesson, students may not. */
  canForce?: boolean;
};

/** Why a change of the schedule was not saved: the lessons in the way of its term, or one sentence. */
export function WriteProblem({ write: { busy, error, clash, dropClash }, canForce = true }: Props) {
  return (
    <>
      {clash && (
        <ConflictNotice
          conflicts={clash.conflicts}
          busy={busy !== null}
          onForce={canForce ? clash.saveAnyway : undefined}
          onCancel={dropClash}
        />
      )}
      <FormError>{error}</FormError>
    </>
  );
}
