/*
 * Shows the making of a channel in one sheet whose body, titles and footer follow `step`: the
 * form, the choice of a course, or one of three lists of people. The draft, the reads and the
 * create call live in `creation`, which is obtained once here and handed to each step, so what was
 * entered outlives a change of step. The button that creates is in the footer of the form, and the
 * other steps lead back there.
 */
import { ScrollView, View } from 'react-native';
import { hasFailed, isWaiting } from '#/api/read';
import { messagingErrorMessage } from '#/api/refusals';
import type { Conversation } from '#/messaging/conversations/types';
import { Button, FormError, Sheet, ErrorState, Skeleton, Text } from '#/ui';
import { useWindowClass, space } from '#/ui/theme';
import { PeoplePicker } from '../PeoplePicker';
import { ChannelForm } from './ChannelForm';
import { useChannelCreation, type ChannelCreation } from './creation';
import { hasPeople } from './draft';
import { RadioTile } from './RadioTile';

type Props = { open: boolean; onClose: () => void; onCreated: (channel: Conversation) => void };

/**
 * Keyed by step: `titlesOf` looks up any step but 'form' here, so a new step needs an entry. Each
 * pair is title, then subtitle.
 */
const TITLES = {
  course: ['Wybierz kurs', 'Kursanci kursu dołączają do kanału sami'],
  people: ['Wybrani kursanci', 'Zaznacz kursantów, którzy dostaną ogłoszenia'],
  staff: ['Wybrani z kadry', 'Zaznacz osoby z kadry w tym kanale'],
  senders: ['Nadawcy', 'Poza Tobą mogą pisać zaznaczeni'],
} as const;

/**
 * Outside the form the step alone decides. On the form the choice does: staff with
 * `staffBroadcast` off gives "Nowa grupa", with it on "Nowy kanał".
 */
function titlesOf({ step, draft: { choice, staffBroadcast } }: ChannelCreation) {
  if (step !== 'form') return TITLES[step];
  if (choice !== 'STAFF') return ['Nowy kanał', 'Jedna wiadomość do wielu kursantów'] as const;
  return [staffBroadcast ? 'Nowy kanał' : 'Nowa grupa', 'Rozmowa z kadrą szkoły'] as const;
}

/** Staff make a channel for their students, or for each other. */
export function ChannelCreatorSheet({ open, onClose, onCreated }: Props) {
  const { height: windowHeight, rail } = useWindowClass();
  const creation = useChannelCreation(open, onClose, onCreated);
  const { step, setStep, isAdmin } = creation;
  const [title, subtitle] = titlesOf(creation);
  // With `rail`, 70% of the window up to a cap: a window of 800 gives 560 for an admin and 470 for
  // others. Without it, 92% less 170, kept between 360 and 600: 800 gives 736 - 170 = 566, and 500
  // gives 290, raised to 360.
  const height = rail
    ? Math.min(isAdmin ? 600 : 470, Math.round(0.7 * windowHeight))
    : Math.min(600, Math.max(360, Math.round(0.92 * windowHeight) - 170));
  // Ticks go into `creation` as they are made, so nothing is left to commit: "Wstecz" and "Gotowe"
  // both just return, and neither undoes a tick.
  const back = () => setStep('form');
  // The form and the course step have no entry in `lists`; ruling them out first is also what lets
  // TypeScript accept the lookup.
  const picked = step === 'form' || step === 'course' ? 0 : creation.lists[step].ids.length;

  // The error is passed as a notice on the form alone, beside the button that creates. The course
  // step has no "Gotowe", since pressing a tile makes the choice. The `key` on `PeopleStep` gives
  // each list a fresh picker, so search text does not carry over from one list to another.
  return (
    <Sheet
      open={open}
      onClose={creation.close}
      // The field with the name tells of it only until people or a course are picked in its place.
      dirty={creation.isNew && (hasPeople(creation.draft) || creation.isTyped)}
      wide="dialog"
      fixed
      title={title}
      subtitle={subtitle}
      notice={step === 'form' && <FormError>{creation.error}</FormError>}
      footer={
        step === 'form' ? (
          <>
            <Button size="lg" label="Anuluj" onPress={creation.close} />
            <Button
              size="lg"
              variant="primary"
              icon="megaphone"
              label="Utwórz kanał"
              loading={creation.isSending}
              onPress={creation.create}
            />
          </>
        ) : (
          <>
            <Button label="Wstecz" onPress={back} />
            {step !== 'course' && (
              <Button variant="primary" label={picked > 0 ? `Gotowe · ${picked}` : 'Gotowe'} onPress={back} />
            )}
          </>
        )
      }
    >
      {step === 'form' && <ChannelForm creation={creation} height={height} />}
      {step === 'course' && <CourseStep creation={creation} height={height} />}
      {step !== 'form' && step !== 'course' && (
        <PeopleStep key={step} creation={creation} step={step} height={height} />
      )}
    </Sheet>
  );
}

/**
 * The courses have no read of their own here: waiting, failure and retry all go by `students`.
 */
function CourseStep({ creation, height }: { creation: ChannelCreation; height: number }) {
  const { courses, students, draft, isAdmin, chooseCourse } = creation;
  // The text for no courses needs `students.data`, so a read that is under way or has failed
  // without data is not taken for a lack of courses.
  return (
    <ScrollView style={{ height }}>
      {isWaiting(students) && <Skeleton rows={3} height={60} />}
      {hasFailed(students) && (
        <ErrorState
          compact
          message={messagingErrorMessage(students.error, 'Nie udało się pobrać kursów.')}
          onRetry={() => void students.refetch()}
        />
      )}
      {students.data && courses.length === 0 && (
        <Text tone="muted" align="center">
          {isAdmin ? 'W szkole nie ma kursów z kursantami.' : 'Nie uczysz jeszcze w żadnym kursie.'}
        </Text>
      )}
      <View role="radiogroup" aria-label="Kurs" style={{ gap: space.sm }}>
        {courses.map((course) => (
          <RadioTile
            key={course.courseId}
            icon="book"
            title={course.title ?? 'Kurs bez nazwy'}
            meta="Kursanci dołączają sami"
            selected={course.courseId === draft.courseId}
            onPress={() => chooseCourse(course)}
          />
        ))}
      </View>
    </ScrollView>
  );
}

/**
 * Leaves out 'form' and 'course', so `lists[step]` has an entry for each step allowed here.
 */
type PeopleStepProps = { creation: ChannelCreation; step: 'people' | 'staff' | 'senders'; height: number };

/**
 * One picker for three lists: the step decides who is offered, which selection is ticked and which
 * read is watched.
 */
function PeopleStep({ creation, step, height }: PeopleStepProps) {
  const { draft, students, staff, colleagues, isAdmin, lists } = creation;
  const isStudents = step === 'people';
  // When the staff are picked by hand, senders can come only from those picked. With colleagues A,
  // B and C and `staffIds` holding A and C, the senders step offers A and C; under another staff
  // rule it offers all three.
  const inChannel = step === 'senders' && draft.staffRule === 'MANUAL';
  const people = isStudents
    ? (students.data?.people ?? [])
    : colleagues.filter(({ userId }) => !inChannel || draft.staffIds.includes(userId));
  // An admin is told about the whole school, a teacher about their own students.
  const noStudents = isAdmin ? 'Brak kursantów w szkole.' : 'Nie masz jeszcze kursantów.';
  return (
    <PeoplePicker
      people={people}
      selected={lists[step].ids}
      onToggle={lists[step].toggle}
      read={isStudents ? students : staff}
      height={height}
      emptyText={isStudents ? noStudents : 'Brak innych osób z kadry.'}
    />
  );
}
