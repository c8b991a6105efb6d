import { useQuery } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { appClient, call } from '#/api/client';
import { ROOT } from '#/api/keys';
import { hasFailed } from '#/api/read';
import { useKeyedMutation } from '#/api/send-once';
import { finishing } from '#/api/stay';
import { useInView } from '#/ui/in-view';
import { tellLost } from '#/ui/sheet-write';
import {
  deviceTimeZone,
  REMINDER_LOST,
  reminderSaveError,
  reminderSummary,
  reminderView,
  type PracticeReminder,
} from './rules';

export type SentReminder = Omit<PracticeReminder, 'timeZone'> & { timeZone?: string };

async function getReminder(): Promise<PracticeReminder> {
  const reminder = await call<SentReminder>(appClient().GET('/practice/me/reminder'));
  return { ...reminder, timeZone: reminder.timeZone ?? '' };
}

async function setReminder({ enabled, time, timeZone }: PracticeReminder): Promise<PracticeReminder> {
  const body = { enabled, time, timeZone };
  const saved = await call<SentReminder>(appClient().PUT('/practice/me/reminder', { body }));
  return { ...saved, timeZone: saved.timeZone ?? timeZone };
}

const REMINDER_KEY = [ROOT.practice, 'reminder'] as const;

const usePracticeReminder = (enabled = true) =>
  useQuery({ queryKey: REMINDER_KEY, queryFn: getReminder, staleTime: 300_000, enabled });

const useSetPracticeReminder = () =>
  useKeyedMutation(setReminder, {
    scope: 'practice-reminder',
    // A read that began before the save may know only what was there then.
    done: async (client, reminder) => {
      await client.cancelQueries({ queryKey: REMINDER_KEY });
      client.setQueryData(REMINDER_KEY, reminder);
    },
    unsure: (client) => client.invalidateQueries({ queryKey: REMINDER_KEY }),
  });

/** The reminder as it shows, and its changes: each shows at once, and goes back if it can't be saved. */
export function useReminder() {
  const read = usePracticeReminder();
  const { mutateAsync } = useSetPracticeReminder();
  const [pending, setPending] = useState<PracticeReminder | null>(null);
  const [failed, setFailed] = useState<(PracticeReminder & { problem: string }) | null>(null);
  const newest = useRef<PracticeReminder>(null);
  const isInView = useInView();
  const timeZone = deviceTimeZone();
  const view = reminderView(read.data, read.error, timeZone);

  const save = async (enabled: boolean, time: string) => {
    const reminder = { enabled, time, timeZone };
    newest.current = reminder;
    setPending(reminder);
    setFailed(null);
    const failure: unknown = await finishing(mutateAsync(reminder)).then(
      () => null,
      (reason: unknown) => reason,
    );
    // While it was on its way, the student may have chosen again.
    if (newest.current !== reminder) return;
    setPending(null);
    if (failure === null) return;
    const problem = reminderSaveError(failure);
    setFailed({ ...reminder, problem });
    if (!isInView()) tellLost(REMINDER_LOST, failure, problem);
  };

  // Only the reply was lost.
  const isStored = failed?.enabled === read.data?.enabled && failed?.time === read.data?.time;

  return {
    reminder: pending ?? view.reminder,
    isReady: read.data !== undefined || view.unsupported,
    isFailed: hasFailed(read) && !view.unsupported,
    refetch: () => void read.refetch(),
    save,
    error: failed && !isStored ? failed.problem : null,
  };
}

/** One line about it. */
export function useReminderSummary(): string {
  const { data, error } = usePracticeReminder();
  return reminderSummary(reminderView(data, error).reminder);
}
