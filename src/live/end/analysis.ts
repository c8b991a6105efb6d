import { useEffect, useState } from 'react';
import { errorMessage } from '#/api/error-text';
import { useKeyedMutation, useSender } from '#/api/send-once';
import { useSheetWrite } from '#/ui/sheet-write';
import { analyzeLesson, fetchAnalysisStatus } from '../api';

const ORDERED = ['QUEUED', 'DONE'];

/** The teacher's notes on a lesson, and the AI analysis that takes them along. */
export function useAnalysis(lessonId: string, isPossible: boolean) {
  const [status, setStatus] = useState('NONE');
  const write = useSheetWrite();
  const [notes, setNotes] = useState('');
  const [sent, setSent] = useState('');
  /** Gives the notes that the analysis has, which may be those of an earlier press. */
  const analyze = async (text: string, key: string) => {
    await analyzeLesson(lessonId, text, key);
    return text;
  };
  const { mutateAsync } = useKeyedMutation(analyze, {
    done: () => {},
    sender: useSender(async (before) =>
      ORDERED.includes((await fetchAnalysisStatus(lessonId)).status) ? before : null,
    ),
  });
  useEffect(() => {
    let isHere = true;
    fetchAnalysisStatus(lessonId).then(
      // If it arrives late, an analysis ordered here is newer.
      (analysis) => isHere && setStatus((now) => (now === 'NONE' ? analysis.status : now)),
      () => {},
    );
    return () => {
      isHere = false;
    };
  }, [lessonId]);

  const sendAnalysis = () =>
    void write.run({
      send: () => mutateAsync(notes.trim()),
      lost: 'Nie udało się zlecić analizy.',
      failed: (failure, lost) => {
        setStatus('FAILED');
        return errorMessage(failure, lost);
      },
      done: (text) => {
        setStatus('QUEUED');
        setSent(text);
      },
      notice: () => ({ title: 'Analiza zlecona' }),
      isSeen: true,
    });

  return {
    status,
    notes,
    setNotes,
    /** Where none can be ordered any more, the notes lead nowhere. */
    canOrder: isPossible && !ORDERED.includes(status),
    /** Those on their way count too: if that fails, they are nowhere but here. */
    hasUnsent: notes.trim() !== '' && notes.trim() !== sent,
    sendAnalysis,
    isBusy: write.busy !== null,
    error: write.error,
  };
}

export type Analysis = ReturnType<typeof useAnalysis>;
