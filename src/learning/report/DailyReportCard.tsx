import { StyleSheet, View } from 'react-native';
import { useTimed } from '#/platform/clock';
import { Card, Rise } from '#/ui';
import { isoDate } from '#/ui/dates';
import { ActionLine } from '../ui/ActionLine';
import { useDailyReport } from './queries';
import { reportState, reportStateView } from './rules';

/** Whether today's report is done, and the way to it. */
export function DailyReportCard({ courseId, onOpen }: { courseId: string; onOpen: () => void }) {
  const { enabled, today, isLoading } = useDailyReport(courseId, useTimed(isoDate));
  if (!enabled) return null;
  if (isLoading) return <View style={styles.place} />;
  const state = reportState(today);
  return (
    <Rise>
      <Card kind="rows">
        <ActionLine
          icon="clipboard"
          title="Raport na dziś"
          tone={state === 'todo' ? 'info' : 'neutral'}
          chip={reportStateView(state)}
          onPress={onOpen}
          last
        />
      </Card>
    </Rise>
  );
}

// As high as the card will be.
const styles = StyleSheet.create({ place: { height: 54 } });
