import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { KeptKey } from '#/api/kept-key';
import { unsent } from '#/api/unsent';
import { useStudentFiles } from '#/files/student/use-student-files';
import { submissionKey } from '#/learning/homework/hand-in';
import { haptic } from '#/platform/touch/haptics';
import { useSheetWrite } from '#/ui/sheet-write';
import { useDailyReport, useReportPrefill, useSendReport } from '../queries';
import {
  buildReportBody,
  initialForm,
  REPORT_FILE_POLICY,
  REPORT_NETWORK_TEXT,
  REPORT_SENT_NOTICE,
  REPORT_UPDATED_NOTICE,
  reportErrorText,
  reportState,
  validateReport,
} from '../rules';
import type { ReportForm } from '../types';

type Wanted = { courseId: string; date: string; open: boolean; onSent: () => void };

/** The report of one day as it is written. What was typed stays for that course and day until it is sent; files go. */
export function useReportWriting({ courseId, date, open, onSent }: Wanted) {
  const draft = `report/${courseId}/${date}`;
  const daily = useDailyReport(courseId, date);
  const prefill = useReportPrefill(courseId, date, open && daily.enabled);
  const { mutateAsync } = useSendReport();
  const write = useSheetWrite(open, REPORT_NETWORK_TEXT);
  const kept = useRef<KeptKey>(null);
  const { settings, today } = daily;
  const assignmentId = settings?.assignmentId ?? prefill.data?.assignmentId ?? '';
  const files = useStudentFiles({ assignmentId, policy: REPORT_FILE_POLICY });
  const dropFiles = useEffectEvent(files.reset);
  useEffect(() => {
    if (!open) dropFiles();
  }, [open]);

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
  const existing = today?.attachmentIds ?? [];
  const check = validateReport(form, settings?.requiredElements ?? [], { ...files.summary, existing: existing.length });

  const send = () => {
    if (!check.ok || !assignmentId) return;
    const body = buildReportBody({
      assignmentId,
      reportDate: date,
      form,
      added: files.summary.attachmentIds,
      existing,
    });
    kept.current = submissionKey(kept.current, assignmentId, `${today?.id ?? ''}\u0001${JSON.stringify(body)}`);
    const { key } = kept.current;
    void write.run({
      send: async () => {
        await mutateAsync({ body, reportId: today?.id, key });
        unsent.remove(draft);
      },
      failed: reportErrorText,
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
    check,
    canSend: check.ok && assignmentId !== '',
    isBusy: write.busy !== null,
    error: write.error,
    send,
  };
}

export type ReportWriting = ReturnType<typeof useReportWriting>;
