/*
 * Shows the inbox in a sheet of its own and puts the number of proposals that wait for the viewer
 * in the subtitle.
 */
import type { NameOf } from '#/session/people/directory';
import { Sheet } from '#/ui';
import { useInbox, useViewerSide } from '../proposals/queries';
import { InboxBody } from './InboxBody';
import { isMyDecision } from './rules';

type Props = { open: boolean; onClose: () => void; nameOf?: NameOf };

/** The proposals of terms that wait for a decision, the viewer's or the other side's. */
export function InboxSheet({ open, onClose, nameOf }: Props) {
  const side = useViewerSide();
  const { data } = useInbox(open);
  // Stays undefined until the data is there, so the subtitle is left out instead of claiming that
  // nothing waits. Then 0 gives "Brak spraw do decyzji" and 2 gives "2 do decyzji".
  const count = data?.filter((item) => isMyDecision(item, side)).length;
  return (
    <Sheet
      open={open}
      onClose={onClose}
      full
      title="Skrzynka"
      subtitle={count === 0 ? 'Brak spraw do decyzji' : data && `${count} do decyzji`}
    >
      <InboxBody enabled={open} nameOf={nameOf} />
    </Sheet>
  );
}
