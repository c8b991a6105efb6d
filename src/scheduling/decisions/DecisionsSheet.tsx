import { useState } from 'react';
import { View } from 'react-native';
import { usePendingSummaries } from '#/courses/artifacts/queries';
import { useUserDirectory, type NameOf } from '#/session/people/directory';
import { Segmented, Sheet } from '#/ui';
import { useDraft } from '#/ui/draft';
import { FormContext } from '#/ui/form';
import { useInboxCount, useViewerSide } from '../proposals/queries';
import { useScheduleWrite } from '../writing/write';
import { InboxBody } from './InboxBody';
import { SummariesPane } from './SummariesPane';
import { tabLabel, waitingSummary } from './texts';

export type DecisionsTab = 'requests' | 'summaries';

type Props = {
  open: boolean;
  onClose: () => void;
  /** The tab to open on. */
  tab?: DecisionsTab;
  nameOf?: NameOf;
};

/** Everything that waits for the viewer's decision: proposals of terms and, for staff, what AI wrote for students. */
export function DecisionsSheet({ open, onClose, tab = 'requests', nameOf }: Props) {
  const isStaff = useViewerSide() === 'staff';
  const inbox = useInboxCount(open);
  const summaries = usePendingSummaries(open && isStaff);
  // Held here: what stands inside a sheet isn't drawn any more once it closes.
  const write = useScheduleWrite(open);
  const [note, setNote] = useDraft('summary-note', '', write, { sentBy: 'reject' });
  const directory = useUserDirectory(summaries.data?.map(({ studentId }) => studentId) ?? []);

  const [opened, setOpened] = useState({ open, tab });
  const [chosen, setChosen] = useState(tab);
  if (opened.open !== open || opened.tab !== tab) {
    setOpened({ open, tab });
    if (open) setChosen(tab);
  }
  // A notification may ask for a tab that its reader doesn't have.
  const shown = isStaff ? chosen : 'requests';

  const requestCount = inbox.data?.pendingMyActionCount;
  const summaryCount = isStaff ? summaries.data?.length : 0;
  const name: NameOf = (id) => nameOf?.(id) ?? directory.name(id);
  const paneOf = (pane: DecisionsTab) => ({ display: pane === shown ? 'flex' : 'none' }) as const;

  return (
    <Sheet open={open} onClose={onClose} full title="Do decyzji" subtitle={waitingSummary(requestCount, summaryCount)}>
      {isStaff && (
        // One may look at the other tab while something is sent.
        <FormContext value={null}>
          <Segmented
            accessibilityLabel="Do decyzji"
            value={shown}
            onChange={setChosen}
            items={[
              { id: 'requests', label: tabLabel('Prośby', requestCount) },
              { id: 'summaries', label: tabLabel('Podsumowania', summaryCount) },
            ]}
          />
        </FormContext>
      )}
      {/* Both stay mounted, so that a look at the other tab loses nothing that was chosen or typed. */}
      <View style={paneOf('requests')}>
        <InboxBody enabled={open} nameOf={name} />
      </View>
      {isStaff && (
        <View style={paneOf('summaries')}>
          <SummariesPane summaries={summaries} nameOf={name} write={write} note={note} setNote={setNote} />
        </View>
      )}
    </Sheet>
  );
}
