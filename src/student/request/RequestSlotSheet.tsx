import { useKeyedMutation } from '../../api/cache/mutation';
import { durationLabel, newLessonSentNotice } from '../../scheduling/requests/rules';
import { NO_ENROLLMENT_TEACHER_TEXT, REQUESTS_PAUSED_TEXT } from '../../scheduling/requests/teachers';
import type { NewLessonRequest } from '../../scheduling/requests/types';
import { CHOOSE_SLOT_TEXT, requestErrorMessage } from '../../scheduling/writing/failures';
import { invalidateScheduling } from '../../scheduling/writing/refresh';
import { useScheduleWrite } from '../../scheduling/writing/write';
import { Banner, Button, ChipField, ErrorState, FormError, Sheet, Text, useOpened } from '../../ui';
import { sendNewRequest } from './api';
import { useRequestChoice, type RequestChoice } from './choice';
import { Forecast } from './Forecast';
import { SeriesFields } from './SeriesFields';
import { useRequestTerm } from './term';
import { TermField } from './TermField';

type Props = { open: boolean; onClose: () => void };

/** Asks a teacher for a new lesson, or for one every week. */
export function RequestSlotSheet({ open, onClose }: Props) {
  const { opening } = useOpened(null, open ? 'open' : null);
  const choice = useRequestChoice(open, opening);
  return opening > 0 && <RequestForm key={opening} open={open} onClose={onClose} choice={choice} />;
}

const REPEATS = [
  { id: false, label: 'Jednorazowo' },
  { id: true, label: 'Co tydzień' },
];

function RequestForm({ open, onClose, choice }: Props & { choice: RequestChoice }) {
  const request = useRequestTerm(choice, open);
  const write = useScheduleWrite(open);
  const { mutateAsync } = useKeyedMutation(
    (body: NewLessonRequest, key) => sendNewRequest(body, key),
    (client) => invalidateScheduling(client),
  );
  const { courses, courseId, teachers, teacherId, lengths, minutes, isPaused, problem, courseState } = choice;
  const { term, isWeekly, body, isOverLimit } = request;
  const areCoursesKnown = !courseState.isLoading && !courseState.isError;
  const hasNoCourse = areCoursesKnown && courses.length === 0;
  const isBusy = write.busy !== null;

  const change = (apply: () => void, dropsTerm = true) => {
    apply();
    if (dropsTerm) request.setTerm(null);
    write.clearProblem();
  };
  const check = () => {
    const missing = missingChoice();
    if (missing || body) return missing;
    request.prepare();
    return 'Przygotowywanie cyklu. Spróbuj za chwilę.';
  };
  const missingChoice = () => {
    if (courseState.isLoading) return 'Wczytywanie kursów. Spróbuj za chwilę.';
    if (courseState.isError) return 'Nie udało się pobrać Twoich kursów. Spróbuj ponownie.';
    if (problem) return problem;
    if (!teacherId) return NO_ENROLLMENT_TEACHER_TEXT;
    return term ? null : CHOOSE_SLOT_TEXT;
  };
  const send = () =>
    write.run({
      check,
      send: () => (body ? mutateAsync(body) : Promise.reject(new Error('No request'))),
      failed: (failure) => requestErrorMessage(failure),
      notice: (reply) => newLessonSentNotice(reply, isWeekly),
      done: onClose,
    });

  return (
    <Sheet
      open={open}
      onClose={onClose}
      wide="dialog"
      title="Poproś o termin"
      subtitle={courses.length === 1 ? courses[0]?.title : undefined}
      notice={
        <>
          <Forecast {...request} />
          <FormError>{write.error}</FormError>
        </>
      }
      footer={
        <>
          <Button label="Anuluj" variant="ghost" onPress={onClose} />
          <Button
            label={isBusy ? 'Wysyłanie…' : 'Wyślij prośbę'}
            variant="primary"
            loading={isBusy}
            disabled={hasNoCourse || isPaused || isOverLimit}
            onPress={() => void send()}
          />
        </>
      }
    >
      {courseState.isLoading && <Text tone="muted">Sprawdzanie Twoich kursów…</Text>}
      {courseState.isError && (
        <ErrorState compact message="Nie udało się pobrać Twoich kursów." onRetry={() => void courseState.refetch()} />
      )}
      {courses.length > 1 && (
        <ChipField
          label="Kurs"
          items={courses.map(({ id, title }) => ({ id, label: title }))}
          value={courseId ?? ''}
          onChange={(id) => id !== courseId && change(() => choice.choose({ courseId: id }))}
        />
      )}
      {hasNoCourse && problem && (
        <Banner tone="warn" icon="book">
          {problem}
        </Banner>
      )}
      {isPaused && (
        <Banner tone="warn" icon="clock">
          {REQUESTS_PAUSED_TEXT}
        </Banner>
      )}
      {!isPaused && areCoursesKnown && !hasNoCourse && (
        <>
          {choice.eligibility.isError && (
            <ErrorState
              compact
              message="Nie udało się pobrać nauczycieli."
              onRetry={() => void choice.eligibility.refetch()}
            />
          )}
          {!choice.eligibility.isError && !choice.eligibility.isLoading && teachers.length === 0 && (
            <Text tone="muted">{problem ?? NO_ENROLLMENT_TEACHER_TEXT}</Text>
          )}
          {teachers.length > 1 && (
            <ChipField
              label="Nauczyciel"
              items={teachers.map((id) => ({ id, label: choice.nameOf(id) ?? 'Nauczyciel' }))}
              value={teacherId}
              onChange={(id) => change(() => choice.choose({ teacherId: id }))}
            />
          )}
          {lengths.length > 1 && (
            <ChipField
              label="Długość lekcji"
              items={lengths.map((id) => ({ id, label: durationLabel(id) }))}
              value={minutes}
              onChange={(id) => change(() => choice.choose({ minutes: id }))}
            />
          )}
          {teacherId && (
            <ChipField
              label="Powtarzanie"
              items={REPEATS}
              value={isWeekly}
              onChange={(weekly) => change(() => request.setWeekly(weekly), false)}
            />
          )}
          {isWeekly && <SeriesFields {...request} />}
          {teacherId && <TermField {...request} onChoose={(next) => change(() => request.setTerm(next), false)} />}
        </>
      )}
    </Sheet>
  );
}
