import { useRef, useState } from 'react';
import { hasFailed } from '#/api/read';
import { finishing } from '#/api/stay';
import { usePracticeReminder, useSetPracticeReminder } from '../practice/queries';
import type { PracticeReminder } from '../practice/types';
import { deviceTimeZone, reminderSaveError, reminderSummary, reminderView } from './rules';

/** The reminder as it shows, and its changes: each shows at once, and goes back if it can't be saved. */
export function useReminder() {
  const read = usePracticeReminder();
  const { mutateAsync } = useSetPracticeReminder();
  const [pending, setPending] = useState<PracticeReminder | null>(null);
  const [error, setError] = useState<string | null>(null);
  const newest = useRef<PracticeReminder>(null);
  const timeZone = deviceTimeZone();
  const view = reminderView(read.data, read.error, timeZone);

  const save = async (enabled: boolean, time: string) => {
    const reminder = { enabled, time, timeZone };
    newest.current = reminder;
    setPending(reminder);
    setError(null);
    const problem = await finishing(mutateAsync(reminder)).then(() => null, reminderSaveError);
    // While it was on its way, the student may have chosen again.
    if (newest.current !== reminder) return;
    setPending(null);
    setError(problem);
  };

  return {
    reminder: pending ?? view.reminder,
    isReady: read.data !== undefined || view.unsupported,
    isFailed: hasFailed(read) && !view.unsupported,
    refetch: () => void read.refetch(),
    save,
    error,
  };
}

/** One line about it. */
export function useReminderSummary(): string {
  const { data, error } = usePracticeReminder();
  return reminderSummary(reminderView(data, error).reminder);
}
