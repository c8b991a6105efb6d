import { useState } from 'react';
import { MAX_ATTACHMENTS } from '#/files/attachments';
import type { PickSource } from '#/files/pick';
import { useAuth } from '#/session/auth';
import { IconButton } from '#/ui';
import { pickInto } from '../drafts/actions';
import { useDrafts } from '../drafts/store';
import { AttachSheet } from './AttachSheet';

/** By then the sheet is on its way out, and no picker opens below it. */
const SHEET_LEAVES_MS = 50;

type AttachButtonProps = {
  conversationId: string;
  allowCamera: boolean;
  /** Runs what it is given once nothing stands in the way of the sheet. */
  clearAway: (open: () => void) => void;
};

export function AttachButton({ conversationId, allowCamera, clearAway }: AttachButtonProps) {
  const isAdmin = useAuth().user?.isAdmin ?? false;
  const { length } = useDrafts(conversationId);
  const [isOpen, setOpen] = useState(false);

  const pick = (source: PickSource) => {
    setOpen(false);
    setTimeout(() => void pickInto(conversationId, source), SHEET_LEAVES_MS);
  };

  return (
    <>
      <IconButton
        ghost
        round
        icon="plus"
        label={`Dodaj załącznik${length > 0 ? `, dodano ${length} z ${MAX_ATTACHMENTS}` : ''}`}
        onPress={() => clearAway(() => setOpen(true))}
      />
      <AttachSheet
        open={isOpen}
        onClose={() => setOpen(false)}
        onPick={pick}
        remaining={MAX_ATTACHMENTS - length}
        allowCamera={allowCamera}
        showStorage={isAdmin}
      />
    </>
  );
}
