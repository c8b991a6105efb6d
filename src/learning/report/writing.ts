import { useState } from 'react';
import { useStudentFiles } from '#/files/student/use-student-files';
import { haptic } from '#/platform/touch/haptics';
import { isoDate } from '#/ui/dates';
import { useDraft } from '#/ui/draft';
import { useSheetWrite } from '#/ui/sheet-write';
import { useDailyReport, useReportPrefill, useSendReport } from './queries';
import {
  buildReportBody,
  initialForm,
  isDayOver,
  REPORT_FILE_POLICY,
  REPORT_NETWORK_TEXT,
  REPORT_SENT_NOTICE,
  REPORT_UPDATED_NOTICE,
  reportErrorText,
  reportState,
  textsOf,
  validateReport,
} from './rules';
import type { ReportForm } from './types';

type Wanted = { courseId: string; open: boolean; onSent: () => void };

/** Fields that were touched, by the day that they are about. */
type Typed = Record<string, Partial<ReportForm>>;

/** Today's report as it is written. What was typed stays until it is sent; files go. */
export function useReportWriting({ courseId, open, onSent }: Wanted) {
  // Midnight changes nothing in a form that somebody is writing.
  const [date, setDate] = useState(() => isoDate(new Date()));
  const place = `report/${courseId}`;
  const daily = useDailyReport(courseId, date);
  const prefill = useReportPrefill(courseId, date, open && daily.enabled);
  const { settings, today } = daily;
  const { mutateAsync } = useSendReport(courseId, today?.id);
  const write = useSheetWrite(open, REPORT_NETWORK_TEXT);
  const assignmentId = settings?.assignmentId ?? prefill.data?.assignmentId ?? '';
  const files = useStudentFiles({ place, assignmentId, policy: REPORT_FILE_POLICY, write });

  const isReady = !daily.isLoading && (!daily.enabled || !prefill.isLoading);
  const isOff = isReady && !daily.isError && !(daily.enabled && assignmentId);
  const state = reportState(today);
  const canWrite = isReady && !daily.isError && !isOff && state !== 'reviewed';

  const [typed, setTyped] = useDraft<Typed>(place, {}, write, { isStored: true, isKept: true });
  const { [date]: mine, ...earlier } = typed;
  // The school takes no report of yesterday. What was written then may still be said in today's, unless that is sent.
  const offered: Partial<ReportForm> = today ? {} : Object.assign({}, ...Object.values(earlier).map(textsOf));
  // A field that was touched keeps what was typed, whatever loads later.
  const touched = mine ?? offered;
  const form: ReportForm = { ...initialForm(today, prefill.data?.suggestedChips), ...touched };
  const edit = (change: Partial<ReportForm>) => {
    setTyped({ ...(today && earlier), [date]: { ...touched, ...change } });
    write.clearError();
  };

  const withoutField = canWrite ? today && earlier : isReady && !daily.isError && typed;

  // Files that this form has sent are still among its own, also when the reply was lost.
  const [sent, setSent] = useState<readonly string[]>(files.summary.attachmentIds);
  const existing = (today?.attachmentIds ?? []).filter((id) => !sent.includes(id));
  const check = validateReport(form, settings?.requiredElements ?? [], { ...files.summary, existing: existing.length });

  const send = () => {
    if (!check.ok || !assignmentId) return;
    const added = files.summary.attachmentIds;
    const body = buildReportBody({ assignmentId, reportDate: date, form, added, existing });
    setSent([...sent, ...added]);
    void write.run({
      key: today ? 'correct' : 'send',
      send: () => mutateAsync(body),
      lost: 'Nie udało się wysłać raportu.',
      failed: (failure) => {
        if (isDayOver(failure)) setDate(isoDate(new Date()));
        return reportErrorText(failure);
      },
      notice: () => (today ? REPORT_UPDATED_NOTICE : REPORT_SENT_NOTICE),
      done: () => {
        haptic.light();
        onSent();
      },
    });
  };

  return {
    ...daily,
    place,
    state,
    evidence: prefill.data?.evidence,
    isReady,
    isOff,
    canWrite,
    form,
    edit,
    unsentTexts: Object.values(withoutField || {}).flatMap((one) => Object.values(textsOf(one))),
    files,
    existing,
    check,
    canSend: check.ok && assignmentId !== '',
    isBusy: write.busy !== null,
    error: write.errorWhile((write.last === 'correct') === Boolean(today)),
    send,
  };
}

export type ReportWriting = ReturnType<typeof useReportWriting>;
