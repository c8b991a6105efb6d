import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { errorMessage } from '#/api/error-text';
import { readNow, readState } from '#/api/read';
import { patternDiff, patternOf, type DutyPattern, type MinuteRange } from '#/scheduling/availability/duty-hours';
import { templatesQuery, useAvailabilityActions, useTemplates } from '#/scheduling/availability/queries';
import type { AvailabilityTemplate } from '#/scheduling/availability/types';
import { useScheduleWrite } from '#/scheduling/writing/write';
import { deviceZone } from '#/ui/dates';
import { useDraft } from '#/ui/draft';
import { isChanged } from './rules';

const NO_EDITS: [number, MinuteRange[]][] = [];
const NOT_LOADED: AvailabilityTemplate[] = [];

/** A teacher's weekly duty hours. Days that are being changed stand in for the stored ones. */
export function useDuty(instructorId: string, enabled: boolean) {
  const query = useTemplates(instructorId, enabled);
  const { data: templates = NOT_LOADED } = query;
  const { invalidate } = useAvailabilityActions();
  const write = useSaveDuty(instructorId);
  const sheet = useScheduleWrite(enabled);
  const { run, busy, error, clearError } = sheet;
  const [day, setDay] = useState(1);
  const [edited, setEdited] = useDraft('duty-hours', NO_EDITS, sheet, { isKept: true });
  const edits: DutyPattern = new Map(edited);

  const edit = (blocks: MinuteRange[]) => {
    const changed = new Map(edits).set(day, blocks);
    // Hours that were put back are no change.
    if (JSON.stringify(blocks) === JSON.stringify(patternOf(templates).get(day) ?? [])) changed.delete(day);
    setEdited([...changed]);
  };
  const save = () =>
    void run({
      send: async () => {
        await write(edits);
        setEdited(NO_EDITS);
      },
      notice: () => ({ title: 'Dyżury zapisane' }),
      lost: 'Nie udało się zapisać dyżurów.',
      failed: (failure, lost) => {
        invalidate();
        return errorMessage(failure, lost);
      },
    });

  return {
    ...readState(query),
    day,
    setDay,
    pattern: new Map([...patternOf(templates), ...edits]),
    edit,
    discard: () => {
      setEdited(NO_EDITS);
      clearError();
    },
    // After a failure nobody knows how much of it was stored, even if the hours look right.
    canSave: error !== null || isChanged(templates, edits),
    isSaving: busy !== null,
    error,
    save,
  };
}

/** Writes what differs from the hours stored at this moment, so a save that broke off is finished by the next one. */
function useSaveDuty(instructorId: string) {
  const client = useQueryClient();
  const { createTemplate, deactivateTemplate } = useAvailabilityActions();
  return async (edited: DutyPattern) => {
    const stored = await readNow(client, templatesQuery(instructorId));
    const { toDeactivate, toCreate } = patternDiff(stored, edited);
    for (const id of toDeactivate) await deactivateTemplate.mutateAsync(id);
    for (const block of toCreate) await createTemplate.mutateAsync({ instructorId, ...block, timezone: deviceZone() });
  };
}

export type Duty = ReturnType<typeof useDuty>;
