import { hasFailed, isWaiting } from '#/api/read';
import { RequestTerms } from '#/scheduling/terms/RequestTerms';
import { Banner, ChipField, ErrorState, Text } from '#/ui';
import { deviceZone } from '#/ui/dates';
import type { RequestChoice, RequestTerm } from './choice';
import { durationLabel, NO_ENROLLMENT_TEACHER_TEXT, REQUESTS_PAUSED_TEXT } from './rules';
import { SeriesFields } from './SeriesFields';

const REPEATS = [
  { id: false, label: 'Jednorazowo' },
  { id: true, label: 'Co tydzień' },
];

type Props = {
  choice: RequestChoice;
  request: RequestTerm;
  /** To be called with every change. */
  onChange: () => void;
};

/** What the lesson is about, with whom, how long and when, as far as there is a choice. */
export function RequestFields({ choice, request, onChange }: Props) {
  const { courses, courseId, teachers, teacherId, lengths, minutes, isPaused, problem, courseState, eligibility } =
    choice;
  const { isWeekly } = request;
  const areCoursesKnown = !courseState.isLoading && !courseState.isError;
  const hasNoCourse = areCoursesKnown && courses.length === 0;
  /** Another lesson has other free terms. */
  const choose = (change: Parameters<RequestChoice['choose']>[0]) => {
    choice.choose(change);
    request.setTerm(null);
    onChange();
  };
  return (
    <>
      {courseState.isLoading && <Text tone="muted">Sprawdzanie Twoich kursów…</Text>}
      {courseState.isError && (
        <ErrorState compact message="Nie udało się pobrać Twoich kursów." onRetry={() => void courseState.refetch()} />
      )}
      {courses.length > 1 && (
        <ChipField
          label="Kurs"
          items={courses.map(({ id, title }) => ({ id, label: title }))}
          value={courseId ?? ''}
          onChange={(id) => id !== courseId && choose({ courseId: id })}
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
          {eligibility.isError && (
            <ErrorState
              compact
              message="Nie udało się pobrać nauczycieli."
              onRetry={() => void eligibility.refetch()}
            />
          )}
          {!eligibility.isError && !eligibility.isLoading && teachers.length === 0 && (
            <Text tone="muted">{problem ?? NO_ENROLLMENT_TEACHER_TEXT}</Text>
          )}
          {teachers.length > 1 && (
            <ChipField
              label="Nauczyciel"
              items={teachers.map((id) => ({ id, label: choice.nameOf(id) ?? 'Nauczyciel' }))}
              value={teacherId}
              onChange={(id) => choose({ teacherId: id })}
            />
          )}
          {lengths.length > 1 && (
            <ChipField
              label="Długość lekcji"
              items={lengths.map((id) => ({ id, label: durationLabel(id) }))}
              value={minutes}
              onChange={(id) => choose({ minutes: id })}
            />
          )}
          {teacherId && (
            <ChipField
              label="Powtarzanie"
              items={REPEATS}
              value={isWeekly}
              onChange={(weekly) => {
                request.setWeekly(weekly);
                onChange();
              }}
            />
          )}
          {isWeekly && <SeriesFields {...request} />}
          {teacherId && (
            <TermField
              {...request}
              onChoose={(next) => {
                request.setTerm(next);
                onChange();
              }}
            />
          )}
        </>
      )}
    </>
  );
}

type TermProps = Pick<RequestTerm, 'free' | 'term' | 'isWeekly'> & { onChoose: RequestTerm['setTerm'] };

/** The teacher's free terms of the next weeks. */
function TermField({ free, term, isWeekly, onChoose }: TermProps) {
  if (isWaiting(free)) return <Note>Sprawdzanie wolnych godzin…</Note>;
  if (hasFailed(free)) {
    return <ErrorState compact message="Nie udało się pobrać wolnych godzin." onRetry={() => void free.refetch()} />;
  }
  if (!free.data) return null;
  if (free.data.starts.length === 0)
    return <Note>Nauczyciel nie ma otwartych godzin w najbliższych czterech tygodniach.</Note>;
  return (
    <RequestTerms
      terms={free.data.starts}
      recommended={free.data.recommended}
      zone={deviceZone()}
      weekly={isWeekly}
      chosenStartsAt={term?.startsAt ?? null}
      onChoose={({ startsAt, endsAt }) => onChoose({ startsAt, endsAt })}
    />
  );
}

const Note = ({ children }: { children: string }) => <Text tone="muted">{children}</Text>;
