import { useEffect, useEffectEvent, useState } from 'react';
import { errorMessage } from '#/api/error-text';
import { readState } from '#/api/read';
import { useNow } from '#/platform/clock';
import { useAvailabilityActions, useUnavailability } from '#/scheduling/availability/queries';
import type { UnavailabilityPeriod } from '#/scheduling/availability/types';
import { useLessons } from '#/scheduling/lessons/queries';
import type { LessonQuery, ScheduledLesson } from '#/scheduling/lessons/types';
import { useScheduleWrite } from '#/scheduling/writing/write';
import { usePeople } from '#/session/people/directory';
import { addDays, sameDay, startOfDay } from '#/ui/dates';
import { useDraft } from '#/ui/draft';
import {
  collidingLessons,
  defaultDecision,
  emptyForm,
  isOpen,
  periodsOf,
  unstoredPeriods,
  upcoming,
  type CollisionDecision,
  type TimeOffForm,
} from './rules';
import { UndecidedLessons, useSaveTimeOff } from './saving';

const SAVING = 'save';
const NO_LESSONS: ScheduledLesson[] = [];

function useForm(now: Date, isShown: boolean) {
  const [edited, setEdited] = useState<Partial<TimeOffForm>>({});
  const edit = (change: Partial<TimeOffForm>) => setEdited((before) => ({ ...before, ...change }));
  // The day that the form proposes doesn't change at midnight under the eyes of whoever is about to save it.
  const [begun, setBegun] = useState(now);
  if (!isShown && !sameDay(begun, now)) {
    setBegun(now);
    // Changed at one end only, days that are over would reach up to the new ones.
    if (edited.to && edited.to < startOfDay(now)) setEdited({});
  }
  return { form: { ...emptyForm(begun), ...edited }, edit };
}

/**
 * The lessons inside the time off, and what was decided about each. While those of another time load, the known ones
 * stay, or the sheet would shrink and grow with each date.
 */
function useCollisions(lessons: ScheduledLesson[] | undefined, form: TimeOffForm, now: Date) {
  const [known, setKnown] = useState(NO_LESSONS);
  if (lessons && lessons !== known) setKnown(lessons);
  const [chosen, setChosen] = useState<ReadonlyMap<string, CollisionDecision>>(new Map());
  const colliding = collidingLessons(known, periodsOf(form));
  return {
    colliding,
    decisions: new Map(colliding.map((one) => [one.id, chosen.get(one.id) ?? defaultDecision(one, now)])),
    decide: (changes: Iterable<readonly [string, CollisionDecision]>) =>
      setChosen((before) => new Map([...before, ...changes])),
  };
}

/** Time off that is being planned, the lessons inside it, and what is planned already. */
export function useTimeOff(instructorId: string, enabled: boolean) {
  const now = useNow();
  const write = useSaveTimeOff();
  const { deleteUnavailability } = useAvailabilityActions();
  const sheet = useScheduleWrite(enabled);
  const { run, busy, last, error, errorWhile, clearProblem } = sheet;
  const { form, edit } = useForm(now, enabled);
  const [note, setNote] = useDraft('time-off', '', sheet, { isKept: true, sentBy: SAVING });

  const today = startOfDay(now);
  const timeOffQuery = { instructorId, from: (form.from < today ? form.from : today).toISOString() };
  const lessonQuery: LessonQuery = {
    from: form.from.toISOString(),
    to: addDays(form.to, 1).toISOString(),
    instructorId,
    status: ['PLANNED'],
  };
  const timeOff = useUnavailability(timeOffQuery, enabled);
  const lessons = useLessons(lessonQuery, enabled, 0);
  const { colliding, decisions, decide } = useCollisions(lessons.data, form, now);
  const { name: nameOf } = usePeople(colliding.map(({ studentId }) => studentId));
  const { isLoading, isError, refetch } = readState(timeOff, lessons);
  const isKnown = !isLoading && !isError;

  const save = () =>
    void run({
      key: SAVING,
      send: async () => {
        await write({ instructorId, form, note, decisions, timeOff: timeOffQuery, lessons: lessonQuery, nameOf });
        setNote('');
      },
      notice: () => ({ title: 'Wolne zapisane' }),
      // The time off itself may be stored, and only a lesson inside be left undecided.
      lost: 'Nie wszystko udało się zapisać.',
      failed: (failure) =>
        failure instanceof UndecidedLessons ? failure.message : errorMessage(failure, 'Nie udało się zapisać wolnego.'),
    });

  const remove = ({ id }: UnavailabilityPeriod) =>
    void run({
      key: id,
      send: () => deleteUnavailability.mutateAsync(id),
      notice: () => ({ title: 'Wolne usunięte' }),
      lost: 'Nie udało się usunąć wolnego.',
    });

  const planned = upcoming(timeOff.data ?? [], now);
  const isOff = isKnown && unstoredPeriods(periodsOf(form), timeOff.data ?? []).length === 0;
  /** The chosen time is off already, and nothing is left to do about its lessons. */
  const isDone = isOff && !colliding.some((one) => isOpen(one, decisions.get(one.id)));
  // All was stored, though not every reply has told so.
  const isStored = isDone && error !== null && last === SAVING;
  const ended = useEffectEvent(() => {
    setNote('');
    clearProblem();
  });
  useEffect(() => {
    if (isStored) ended();
  }, [isStored]);
  return {
    isLoading,
    isError,
    refetch,
    form,
    // An earlier failure is no longer about what is chosen.
    edit: (change: Partial<TimeOffForm>) => {
      edit(change);
      clearProblem();
    },
    decide: (changes: Parameters<typeof decide>[0]) => {
      decide(changes);
      clearProblem();
    },
    note,
    setNote,
    colliding,
    nameOf,
    decisions,
    planned,
    isKnown,
    isDone,
    busy,
    isSaving: busy === SAVING,
    error: errorWhile(last === SAVING ? !isDone : planned.some(({ id }) => id === last)),
    save,
    remove,
  };
}

export type TimeOff = ReturnType<typeof useTimeOff>;
