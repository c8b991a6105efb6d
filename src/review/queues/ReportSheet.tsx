import { StyleSheet, View } from 'react-native';
import { ReportFiles } from '#/learning/report/ReportFiles';
import type { DailyReport } from '#/learning/report/types';
import { Button, Chip, FormError, Section, Sheet, Text, useOpened } from '#/ui';
import { useSheetWrite } from '#/ui/sheet-write';
import { dotted } from '#/ui/text/dotted';
import { space } from '#/ui/theme';
import { reportReviewFailed } from '../failures';
import { useReviewReport } from './queries';
import { whenLabel, reasonLabels, reportBadge, reportDay, reportFacts } from './texts';

type Props = {
  report: DailyReport | null;
  /** The name of its student. */
  student: string;
  course?: string;
  /** All reports of the list, as the school has them now. */
  readAll: () => Promise<DailyReport[]>;
  /** The report is another one than the sheet shows. */
  onChange: (latest: DailyReport) => void;
  onClose: () => void;
};

/** All that the sheet shows of a report. */
const contentOf = (report: DailyReport) =>
  JSON.stringify([
    [reportBadge(report), reportDay(report), whenLabel(report.submittedAt)],
    [reportFacts(report.chips), reasonLabels(report.reasons)],
    [report.question, report.note, report.aiDigest?.description],
    report.attachmentsExpired || report.attachmentIds,
  ]);

/** Nobody marks as reviewed what they haven't seen. */
class ChangedReport extends Error {}

/** One student's day, for the teacher. */
export function ReportSheet(props: Props) {
  const { report } = props;
  const { value: shown, opening } = useOpened(report && props, report && report.id);
  return shown?.report && <OpenReport key={opening} {...shown} report={shown.report} isOpen={report !== null} />;
}

type OpenProps = Props & { report: DailyReport; isOpen: boolean };

function OpenReport({ report, isOpen, student, course, readAll, onChange, onClose }: OpenProps) {
  const { id, chips, reasons, question, note, aiDigest, attachmentIds, attachmentsExpired, submittedAt } = report;
  const { mutateAsync: review } = useReviewReport();
  const { run, busy, error } = useSheetWrite(isOpen);
  const markReviewed = () =>
    run({
      send: async () => {
        const latest = (await readAll()).find((one) => one.id === id);
        if (latest && contentOf(latest) !== contentOf(report)) {
          onChange(latest);
          throw new ChangedReport();
        }
        return review(id);
      },
      lost: 'Nie udało się oznaczyć raportu.',
      failed: (failure) =>
        failure instanceof ChangedReport
          ? 'Ten raport się zmienił. Przejrzyj go jeszcze raz.'
          : reportReviewFailed(failure),
      notice: () => ({ title: 'Raport przejrzany.' }),
      done: onClose,
    });

  const badge = reportBadge(report);
  const facts = reportFacts(chips).join(' · ');
  return (
    <Sheet
      open={isOpen}
      onClose={onClose}
      wide="dialog"
      title={student}
      subtitle={dotted(course, reportDay(report))}
      notice={<FormError>{error}</FormError>}
      footer={
        !report.review && (
          <Button
            block
            variant="primary"
            icon="check"
            label="Oznacz jako przejrzany"
            loading={busy !== null}
            onPress={() => void markReviewed()}
          />
        )
      }
    >
      <View style={styles.chips}>
        {badge && <Chip {...badge} />}
        <Chip label={`Wysłano ${whenLabel(submittedAt)}`} tone="muted" />
      </View>
      {facts && <Text tone="text2">{facts}</Text>}
      {reasonLabels(reasons).map((reason) => (
        <Text key={reason} variant="caption" tone="warn">
          {reason}
        </Text>
      ))}
      {question && (
        <Section title="Pytanie ucznia" bare>
          <Text selectable>{question}</Text>
        </Section>
      )}
      {note && (
        <Section title="Notatka" bare>
          <Text selectable>{note}</Text>
        </Section>
      )}
      {aiDigest && (
        <Section title="Podpowiedź AI" bare>
          <Text tone="text2">{aiDigest.description}</Text>
        </Section>
      )}
      {attachmentsExpired ? (
        <Text variant="caption" tone="muted">
          Załączniki usunięto po okresie przechowywania.
        </Text>
      ) : (
        <ReportFiles large reportId={id} attachmentIds={attachmentIds} />
      )}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
});
