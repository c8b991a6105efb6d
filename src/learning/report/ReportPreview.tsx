import { StyleSheet, View } from 'react-native';
import { useNow } from '#/platform/clock';
import { Card, Chip, Text } from '#/ui';
import { space } from '#/ui/theme';
import { dayLabel } from '../dates';
import { Panel } from '../ui/Panel';
import { ReportFiles } from './ReportFiles';
import { DIFFICULTY_LABEL, minutesLabel, reportState, reportStateView } from './rules';
import type { DailyReport, ReportChips } from './types';

const yesNo = (value: boolean | undefined) => value !== undefined && (value ? 'Tak' : 'Nie');

/** What was chosen, in words. */
function chipLines({ planDone, minutes, difficulty, stuck }: ReportChips): string[] {
  const chosen = [
    ['Plan zrobiony', yesNo(planDone)],
    ['Czas nauki', minutes !== undefined && minutesLabel(minutes)],
    ['Jak poszło', difficulty && DIFFICULTY_LABEL[difficulty]],
    ['Utknąłem', yesNo(stuck)],
  ] as const;
  return chosen.flatMap(([label, choice]) => (choice ? [`${label}: ${choice}`] : []));
}

/** One report as it was sent, with the teacher's word on it. */
export function ReportPreview({ report }: { report: DailyReport }) {
  const { id, chips, note, question, attachmentIds, attachmentsExpired, review } = report;
  return (
    <View style={{ gap: space.xs }}>
      {chipLines(chips ?? {}).map((line) => (
        <Text key={line}>{line}</Text>
      ))}
      {note && <Text>{note}</Text>}
      {question && <Text>{`Pytanie: ${question}`}</Text>}
      {attachmentsExpired ? (
        <Text variant="caption" tone="muted">
          pliki usunięte po okresie przechowywania
        </Text>
      ) : (
        <ReportFiles reportId={id} attachmentIds={attachmentIds} />
      )}
      {review?.comment && (
        <Panel>
          <Text>{review.comment}</Text>
        </Panel>
      )}
    </View>
  );
}

export function HistoryRow({ report }: { report: DailyReport }) {
  return (
    <Card kind="panel" style={{ gap: space.sm }}>
      <View style={styles.head}>
        <Text weight={600} style={styles.day}>
          {dayLabel(`${report.reportDate}T12:00`, useNow())}
        </Text>
        <Chip {...reportStateView(reportState(report))} />
      </View>
      <ReportPreview report={report} />
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  day: { flex: 1 },
});
