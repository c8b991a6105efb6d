import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isWaiting } from '#/api/read';
import type { DailyReport } from '#/learning/report/types';
import { useCourses, useUserDirectory } from '#/session/people/directory';
import { Button, Chip, ErrorText, ScreenForm, ListRow, Segmented, Text, type SegmentItem } from '#/ui';
import { useSheetWrite } from '#/ui/sheet-write';
import { dotted } from '#/ui/text/dotted';
import { space } from '#/ui/theme';
import { toggled } from '#/ui/toggled';
import { reportReviewFailed } from '../failures';
import { useBulkReview, useReportQueue } from './queries';
import { QueueList } from './QueueList';
import { ReportSheet } from './ReportSheet';
import { bulkResultNotice, reasonLabels, reportBadge, reportDay, reportFacts } from './texts';
import type { ReportFilter, ReviewScope } from './types';

const FILTERS: readonly SegmentItem<ReportFilter>[] = [
  { id: 'PENDING', label: 'Do przejrzenia' },
  { id: 'REVIEWED', label: 'Przejrzane' },
];

export function ReportsTab({ scope }: { scope: ReviewScope }) {
  const [filter, setFilter] = useState<ReportFilter>('PENDING');
  /** The ids picked for a bulk review; null while none is being put together. */
  const [picked, setPicked] = useState<readonly string[] | null>(null);
  const [opened, setOpened] = useState<DailyReport | null>(null);
  const queue = useReportQueue(filter, scope);
  const { name } = useUserDirectory(queue.items.map(({ studentId }) => studentId));
  const { title } = useCourses();
  const nameOf = (report: DailyReport) => name(report.studentId) ?? 'Uczeń';
  // What a colleague has reviewed meanwhile is no longer picked.
  const selection = picked?.filter((id) => queue.items.some((report) => report.id === id)) ?? null;

  const choose = (next: ReportFilter) => {
    setFilter(next);
    setPicked(null);
  };
  return (
    <ScreenForm>
      <View style={styles.filters}>
        <Segmented items={FILTERS} value={filter} onChange={choose} accessibilityLabel="Które raporty" />
        {/* While reports are picked it stays, however few are left: it is the only way back to reading them. */}
        {filter === 'PENDING' && (selection || queue.items.length > 1 || isWaiting(queue)) && (
          <BulkBar selection={selection} isEmpty={queue.items.length === 0} onSelect={setPicked} />
        )}
      </View>
      <QueueList
        queue={queue}
        empty={filter === 'PENDING' ? 'Wszystkie raporty przejrzane.' : 'Brak przejrzanych raportów.'}
        render={(report) => {
          const toggle = () => setPicked(toggled(selection ?? [], report.id));
          const badge = reportBadge(report);
          return (
            <ListRow
              title={nameOf(report)}
              subtitle={summary(report, title(report.courseId))}
              checked={selection?.includes(report.id)}
              right={badge && <Chip {...badge} />}
              rightLabel={badge?.label}
              onPress={selection ? toggle : () => setOpened(report)}
            />
          );
        }}
      />
      <ReportSheet
        report={opened}
        student={opened ? nameOf(opened) : ''}
        course={title(opened?.courseId)}
        readAll={queue.readItems}
        onChange={(latest) => setOpened((now) => (now?.id === latest.id ? latest : now))}
        onClose={() => setOpened(null)}
      />
    </ScreenForm>
  );
}

/** The course, the day, and what the student said of it, or else why a teacher should look. */
function summary(report: DailyReport, course: string | undefined): string {
  const facts = reportFacts(report.chips).join(' · ');
  return dotted(course, reportDay(report), facts || reasonLabels(report.reasons)[0]);
}

type BulkBarProps = {
  selection: readonly string[] | null;
  /** The reports are still on their way. */
  isEmpty: boolean;
  onSelect: (ids: readonly string[] | null) => void;
};

/** Reviews several reports at once. */
function BulkBar({ selection, isEmpty, onSelect }: BulkBarProps) {
  const { mutateAsync: review } = useBulkReview();
  const { run, busy, error, clearError } = useSheetWrite();
  if (!selection) return <Button size="sm" label="Zaznacz kilka" disabled={isEmpty} onPress={() => onSelect([])} />;
  const send = () =>
    run({
      send: () => review(selection),
      lost: 'Nie udało się oznaczyć raportu.',
      failed: reportReviewFailed,
      notice: (result) => ({ title: bulkResultNotice(result), tone: result.failed.length > 0 ? 'error' : 'success' }),
      done: () => onSelect(null),
    });
  const cancel = () => {
    clearError();
    onSelect(null);
  };
  return (
    <View style={{ gap: space.xs }}>
      <View style={styles.bar}>
        <Text variant="caption" tone="text2">{`Zaznaczone: ${selection.length}`}</Text>
        <Button size="sm" variant="ghost" label="Anuluj" disabled={busy !== null} onPress={cancel} />
        <Button
          size="sm"
          variant="primary"
          icon="check"
          label="Oznacz jako przejrzane"
          disabled={selection.length === 0}
          loading={busy !== null}
          onPress={() => void send()}
        />
      </View>
      <ErrorText live>{error}</ErrorText>
    </View>
  );
}

const styles = StyleSheet.create({
  filters: { gap: space.sm, paddingBottom: space.sm },
  bar: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.sm },
});
