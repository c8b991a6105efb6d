import { StyleSheet, View } from 'react-native';
import { Card, Chip, Rise } from '../../ui';
import { space } from '../../ui/theme';
import { ActionLine } from '../ui/ActionLine';
import { useDailyReport, useToday } from './queries';
import { reportState, reportStateView } from './rules';

/** Whether today's report is done, and the way to it. */
export function DailyReportCard({ courseId, onOpen }: { courseId: string; onOpen: () => void }) {
  const { enabled, today, isLoading } = useDailyReport(courseId, useToday());
  if (!enabled || isLoading) return null;
  const state = reportState(today);
  return (
    <Rise>
      <Card kind="panel" style={styles.card}>
        <View style={styles.line}>
          <ActionLine
            icon="clipboard"
            title="Raport na dziś"
            tone={state === 'todo' ? 'info' : 'neutral'}
            last
            onPress={onOpen}
          />
        </View>
        <Chip {...reportStateView(state)} />
      </Card>
    </Rise>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: space.sm, paddingVertical: 0 },
  line: { flex: 1 },
});
