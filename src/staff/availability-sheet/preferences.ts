import { useState } from 'react';
import { errorMessage } from '#/api/error-text';
import { readState } from '#/api/read';
import { useAvailabilityActions, usePrefs } from '#/scheduling/availability/queries';
import type { SchedulingPrefs } from '#/scheduling/availability/types';
import { useScheduleWrite } from '#/scheduling/writing/write';
import { useDraft } from '#/ui/draft';

export type PreferenceValues = Omit<SchedulingPrefs, 'instructorId'>;

const DEFAULTS: PreferenceValues = {
  defaultLessonDurationMinutes: 60,
  breakMinutes: 0,
  slotGranularityMinutes: 60,
};

/** How long a teacher's lessons and breaks are and when a lesson may start: as stored, and as being changed. */
export function useSchedulingPreferences(instructorId: string, enabled: boolean) {
  const query = usePrefs(instructorId, enabled);
  const { updatePrefs } = useAvailabilityActions();
  const sheet = useScheduleWrite(enabled);
  const { run, busy, error } = sheet;
  const [edited, setEdited] = useDraft<Partial<PreferenceValues>>('lesson-preferences', {}, sheet, { isKept: true });
  const [isSaved, setSaved] = useState(false);

  const stored = { ...DEFAULTS, ...query.data };
  const { defaultLessonDurationMinutes, breakMinutes, slotGranularityMinutes } = { ...stored, ...edited };
  const values = { defaultLessonDurationMinutes, breakMinutes, slotGranularityMinutes };

  return {
    ...readState(query),
    /** Saving before these are known would overwrite them. */
    isKnown: query.data !== undefined,
    stored,
    values,
    edit: (change: Partial<PreferenceValues>) => {
      // A value that was put back is no change.
      const changes = Object.entries({ ...edited, ...change });
      setEdited(
        Object.fromEntries(changes.filter(([name, value]) => value !== stored[name as keyof PreferenceValues])),
      );
      setSaved(false);
    },
    isSaving: busy !== null,
    isSaved,
    error,
    save: () => {
      setSaved(false);
      void run({
        send: async () => {
          await updatePrefs.mutateAsync({ instructorId, ...values });
          setSaved(true);
        },
        notice: () => ({ title: 'Ustawienia zapisane' }),
        lost: 'Nie udało się zapisać ustawień.',
        failed: (failure) => errorMessage(failure, 'Nie udało się zapisać.'),
      });
    },
  };
}

export type Preferences = ReturnType<typeof useSchedulingPreferences>;
