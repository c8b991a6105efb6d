import { useState } from 'react';
import { unsent } from '#/api/unsent';
import { useStudentFiles } from '#/files/student/use-student-files';
import { haptic } from '#/platform/touch/haptics';
import { isoDate } from '#/ui/dates';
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
  reportOfDay,
  reportState,
  validateReport,
} from './rules';
import type { ReportForm } from './types';

type Wanted = { courseId: string; open: boolean; onSent: () => void };

/** Today's report as it is written. What was typed stays for that course and day until it is sent; files go. */
export function useReportWriting({ courseId, open, onSent }: Wanted) {
  // Midnight changes nothing in a form that somebody is writing.
  const [date, setDate] = useState(() => isoDate(new Date()));
  const draftOf = (day: string) => `report/${courseId}/${day}`;
  const draft = draftOf(date);
  const daily = useDailyReport(courseId, date);
  const prefill = useReportPrefill(courseId, date, open && daily.enabled);
  const { mutateAsync } = useSendReport();
  const write = useSheetWrite(open, REPORT_NETWORK_TEXT);
  const { settings, today } = daily;
  const assignmentId = settings?.assignmentId ?? prefill.data?.assignmentId ?? '';
  const files = useStudentFiles({ assignmentId, policy: REPORT_FILE_POLICY, open });

  // A field that was touched keeps what was typed, whatever loads later.
  const [typed, setTyped] = useState<Partial<ReportForm>>(
    () => (unsent.get(draft) as Partial<ReportForm> | undefined) ?? {},
  );
  const form: ReportForm = { ...initialForm(today, prefill.data?.suggestedChips), ...typed };
  const edit = (change: Partial<ReportForm>) => {
    const next = { ...typed, ...change };
    setTyped(next);
    unsent.set(draft, next);
    write.clearError();
  };

  const isReady = !daily.isLoading && (!daily.enabled || !prefill.isLoading);
  // Files that this form has sent are still among its own, also when the reply was lost.
  const [sent, setSent] = useState<readonly string[]>([]);
  const existing = (today?.attachmentIds ?? []).filter((id) => !sent.includes(id));
  const check = validateReport(form, settings?.requiredElements ?? [], { ...files.summary, existing: existing.length });

  /** The school takes no report of yesterday: what was typed goes into today's, unless that has begun. */
  const moveOn = () => {
    const day = isoDate(new Date());
    if (day === date || reportOfDay(daily.reports, day) || unsent.get(draftOf(day))) return;
    if (unsent.get(draft)) unsent.set(draftOf(day), unsent.get(draft));
    unsent.remove(draft);
    setDate(day);
  };

  const send = () => {
    if (!check.ok || !assignmentId) return;
    const added = files.summary.attachmentIds;
    const body = buildReportBody({ assignmentId, reportDate: date, form, added, existing });
    setSent([...sent, ...added]);
    void write.run({
      send: async () => {
        await mutateAsync({ body, reportId: today?.id });
        unsent.remove(draft);
      },
      lost: 'Nie udało się wysłać raportu.',
      failed: (failure) => {
        if (isDayOver(failure)) moveOn();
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
    state: reportState(today),
    evidence: prefill.data?.evidence,
    isReady,
    isOff: isReady && !daily.isError && !(daily.enabled && assignmentId),
    form,
    edit,
    files,
    existing,
    check,
    canSend: check.ok && assignmentId !== '',
    isBusy: write.busy !== null,
    error: write.error,
    send,
  };
}

export type ReportWriting = ReturnType<typeof useReportWriting>;
