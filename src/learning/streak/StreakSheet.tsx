import { StyleSheet, View } from 'react-native';
import { Sheet } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import type { PracticeOverview } from '../practice/types';
import { ReminderSettings } from '../reminder/ReminderSettings';
import { StreakSummary } from './StreakSummary';

type StreakSheetProps = { open: boolean; onClose: () => void; overview: PracticeOverview | undefined };

export function StreakSheet({ open, onClose, overview }: StreakSheetProps) {
  const { c } = useTheme();
  return (
    <Sheet open={open} onClose={onClose} title="Twoja seria" subtitle="Dni z co najmniej jedną sesją, z rzędu">
      {overview && <StreakSummary overview={overview} />}
      <View style={[styles.reminder, { borderTopColor: c.line }]}>
        <ReminderSettings bare />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({ reminder: { marginTop: space.sm, paddingTop: space.md, borderTopWidth: 1 } });
