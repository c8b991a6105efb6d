import { Sheet } from '#/ui';
import { ReminderSettings } from './ReminderSettings';

export function ReminderSheet({ open, onClose }: { open: boolean; onClose: () => void }) {
  return (
    <Sheet
      open={open}
      onClose={onClose}
      wide="dialog"
      title="Przypomnienie o nauce"
      subtitle="Krótka sesja codziennie = seria, która rośnie"
    >
      <ReminderSettings bare />
    </Sheet>
  );
}
