import type { Conversation } from '#/messaging/conversations/types';
import { Button, FormError, Sheet } from '#/ui';
import { useWindowClass } from '#/ui/theme';
import { PeoplePicker } from '../PeoplePicker';
import { ChannelForm } from './ChannelForm';
import { CourseStep } from './CourseStep';
import { useChannelCreation, type ChannelCreation } from './creation';

type Props = { open: boolean; onClose: () => void; onCreated: (channel: Conversation) => void };

const TITLES = {
  course: ['Wybierz kurs', 'Kursanci kursu dołączają do kanału sami'],
  people: ['Wybrani kursanci', 'Zaznacz kursantów, którzy dostaną ogłoszenia'],
  staff: ['Wybrani z kadry', 'Zaznacz osoby z kadry w tym kanale'],
  senders: ['Nadawcy', 'Poza Tobą mogą pisać zaznaczeni'],
} as const;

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
  const height = rail
    ? Math.min(isAdmin ? 600 : 470, Math.round(0.7 * windowHeight))
    : Math.min(600, Math.max(360, Math.round(0.92 * windowHeight) - 170));
  const back = () => setStep('form');
  const picked = step === 'form' || step === 'course' ? 0 : creation.lists[step].ids.length;

  return (
    <Sheet
      open={open}
      onClose={creation.close}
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

type StepProps = { creation: ChannelCreation; step: 'people' | 'staff' | 'senders'; height: number };

function PeopleStep({ creation, step, height }: StepProps) {
  const { draft, students, staff, colleagues, isAdmin, lists } = creation;
  const isStudents = step === 'people';
  const inChannel = step === 'senders' && draft.staffRule === 'MANUAL';
  const people = isStudents
    ? (students.data?.people ?? [])
    : colleagues.filter(({ userId }) => !inChannel || draft.staffIds.includes(userId));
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
