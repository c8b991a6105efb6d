import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { isRefusal, leavesDoubt, type KeptKey } from '#/api/kept-key';
import { unsent } from '#/api/unsent';
import { useStudentFiles } from '#/files/student/use-student-files';
import { haptic } from '#/platform/touch/haptics';
import { useSheetWrite } from '#/ui/sheet-write';
import {
  SUBMISSION_MAX,
  submissionKey,
  submissionLanded,
  submitErrorText,
  takesFiles,
  validateAnswer,
} from '../hand-in';
import { HOMEWORK_KEY, useFetchSubmissions, useSubmitWork } from '../queries';
import { homeworkAction } from '../rules';
import { submittedNotice } from '../texts';
import type { HomeworkItem } from '../types';

/** The answer to one task as it is written, and its way to the teacher. */
export function useHandIn({ assignment, submission, state }: HomeworkItem, open: boolean, onDone: () => void) {
  const { id, courseId, submissionForm } = assignment;
  const draft = `homework/${id}`;
  const client = useQueryClient();
  const { mutateAsync: submit } = useSubmitWork();
  const fetchSubmissions = useFetchSubmissions();
  const files = useStudentFiles({ assignmentId: id });
  const write = useSheetWrite(open);
  const kept = useRef<KeptKey>(null);
  // What was returned is corrected, not written again.
  const [text, setTextState] = useState(
    () => (unsent.get(draft) as string | undefined) ?? (state === 'returned' ? (submission?.content ?? '') : ''),
  );

  // Files go with their sheet; the text stays.
  const dropFiles = useEffectEvent(files.reset);
  useEffect(() => {
    if (!open) dropFiles();
  }, [open]);

  const form = submissionForm === 'LINK' || submissionForm === 'FILE' ? submissionForm : 'TEXT';
  const isCorrection = homeworkAction({ assignment, submission, state }) === 'resubmit';
  const { attachmentIds, ...attached } = files.summary;
  const check = validateAnswer(form, text, attached);

  const setText = (next: string) => {
    const cut = form === 'LINK' ? next : next.slice(0, SUBMISSION_MAX);
    setTextState(cut);
    unsent.set(draft, cut);
    write.clearError();
  };

  async function send(content: string) {
    const idBefore = submission?.id ?? null;
    const fileIds = takesFiles(form) ? attachmentIds : [];
    kept.current = submissionKey(kept.current, id, `${content}\u0001${fileIds.join(',')}`);
    try {
      await submit({ assignmentId: id, content, attachmentIds: fileIds, key: kept.current.key });
    } catch (failure) {
      if (leavesDoubt(failure)) void client.invalidateQueries({ queryKey: HOMEWORK_KEY });
      if (isRefusal(failure)) throw failure;
      // The reply may be lost and the work stored.
      const now = await fetchSubmissions(courseId).catch(() => []);
      if (!submissionLanded(now, id, content, idBefore)) throw failure;
    }
    unsent.remove(draft);
  }

  return {
    form,
    text,
    setText,
    files,
    check,
    isCorrection,
    isBusy: write.busy !== null,
    error: write.error,
    handIn: () => {
      if (!check.ok) return;
      void write.run({
        send: () => send(check.value),
        failed: submitErrorText,
        notice: () => submittedNotice(isCorrection, submission?.reviewRequired),
        done: () => {
          haptic.light();
          onDone();
        },
      });
    },
  };
}

export type HandIn = ReturnType<typeof useHandIn>;
