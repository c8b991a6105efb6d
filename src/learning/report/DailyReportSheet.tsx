import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button, Chip, ChoiceChip, EmptyState, ErrorState, FormError, Sheet, Skeleton, Text, useOpened } from '#/ui';
import { space } from '#/ui/theme';
import { UnsentText } from '../ui/UnsentText';
import { ReportFields } from './ReportFields';
import { HistoryRow, ReportPreview } from './ReportPreview';
import { reportStateView } from './rules';
import type { DailyReport } from './types';
import { useReportWriting } from './writing';

type Props = { courseId: string; open: boolean; onClose: () => void };

/** Today's report. Each opening looks anew which day it is. */
export function DailyReportSheet({ courseId, open, onClose }: Props) {
  const { opening } = useOpened(null, open ? courseId : null);
  return opening > 0 && <ReportSheet key={opening} courseId={courseId} open={open} onClose={onClose} />;
}

function ReportSheet({ courseId, open, onClose }: Props) {
  const writing = useReportWriting({ courseId, open, onSent: onClose });
  const { settings, state, today, reports, evidence, isReady, isOff, isError, canWrite, unsentTexts } = writing;
  const isReviewed = state === 'reviewed';
  return (
    <Sheet
      open={open}
      onClose={onClose}
      full
      wide="dialog"
      title="Raport na dziś"
      subtitle={settings?.reminderTime && `Przypomnienie o ${settings.reminderTime}`}
      notice={<FormError>{writing.error}</FormError>}
      footer={
        canWrite ? (
          <Button
            block
            variant="primary"
            label={today ? 'Popraw raport' : 'Wyślij raport'}
            disabled={!writing.canSend}
            loading={writing.isBusy}
            onPress={writing.send}
          />
        ) : (
          <Button block label="Zamknij" onPress={onClose} />
        )
      }
    >
      <View style={styles.row}>
        <Chip {...reportStateView(state)} />
        {evidence && evidence.sessions > 0 && (
          <Text variant="caption" tone="muted">
            {`Dziś w apce: ${evidence.answers} odpowiedzi, ${evidence.correct} poprawnych`}
          </Text>
        )}
      </View>
      {!isReady && <Skeleton rows={4} height={44} />}
      {isError && <ErrorState compact onRetry={() => void writing.refetch()} />}
      {isOff && !isReviewed && <EmptyState title="Raporty w tym kursie są wyłączone." />}
      {isReviewed && today && <ReportPreview report={today} />}
      {canWrite && <ReportFields writing={writing} />}
      {unsentTexts.length > 0 && (
        <UnsentText place={writing.place} typed={unsentTexts} stored={[today?.note, today?.question]} />
      )}
      {isReady && <History reports={reports.filter((report) => report !== today)} />}
    </Sheet>
  );
}

function History({ reports }: { reports: readonly DailyReport[] }) {
  const [isShown, setShown] = useState(false);
  if (reports.length === 0) return null;
  return (
    <>
      <View style={styles.row}>
        <ChoiceChip
          label={isShown ? 'Ukryj historię' : `Historia (${reports.length})`}
          selected={isShown}
          onPress={() => setShown(!isShown)}
        />
      </View>
      {isShown && reports.map((report) => <HistoryRow key={report.id} report={report} />)}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.sm },
});
