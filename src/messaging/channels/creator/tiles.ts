// The words of the audiences that a channel can have.
import { hasFailed } from '#/api/read';
import type { GlyphName } from '#/ui';
import { plural } from '#/ui/dates';
import type { ChannelCreation } from './creation';
import type { AudienceChoice } from './draft';

type Tile = { icon: GlyphName; title: string; meta: string };

const pickedMeta = (picked: string | false) => (picked ? `${picked} · zmień` : 'Wskaż z listy');

function courseTile({ draft, courses, students }: ChannelCreation): Tile {
  const course = courses.find(({ courseId }) => courseId === draft.courseId);
  if (course)
    return { icon: 'book', title: `Kurs · ${course.title ?? 'bez nazwy'}`, meta: 'Nowi kursanci dołączą sami' };
  const meta = () => {
    if (courses.length > 0) return 'Wybierz kurs — nowi kursanci dołączą sami';
    if (hasFailed(students)) return 'Nie udało się pobrać kursów';
    return students.data ? 'Nie masz kursów z kursantami' : 'Wczytywanie kursów…';
  };
  return { icon: 'book', title: 'Kurs', meta: meta() };
}

export function audienceTile(choice: AudienceChoice, creation: ChannelCreation): Tile {
  const { draft, students, isAdmin } = creation;
  const { length: picked } = draft.memberIds;
  const count = students.data?.people.length;
  switch (choice) {
    case 'COURSE':
      return courseTile(creation);
    case 'MANUAL': {
      const meta = pickedMeta(picked > 0 && plural(picked, 'wybrany', 'wybranych', 'wybranych'));
      return { icon: 'user', title: 'Wybrani kursanci', meta };
    }
    case 'MY_STUDENTS': {
      const meta = ['Każdy, kogo uczysz', !isAdmin && count].filter((part) => part !== false && part !== undefined);
      return { icon: 'users', title: 'Moi kursanci', meta: meta.join(' · ') };
    }
    case 'ALL_STUDENTS': {
      const meta = ['Cała szkoła', count].filter((part) => part !== undefined).join(' · ');
      return { icon: 'users', title: 'Wszyscy kursanci', meta };
    }
    case 'STAFF':
      return { icon: 'briefcase', title: 'Kadra', meta: 'Nauczyciele i administracja' };
  }
}

export function pickedStaffMeta({ length }: readonly string[]) {
  return pickedMeta(length > 0 && plural(length, 'wybrana osoba', 'wybrane osoby', 'wybranych osób'));
}

export const sendersMeta = ({ length }: readonly string[]) =>
  length > 0 ? `Ty i ${plural(length, 'osoba', 'osoby', 'osób')} · zmień` : 'Tylko Ty · dodaj nadawców';

/** What the switch between a channel and a group means. */
export function broadcastText({ draft: { choice, staffBroadcast }, isAdmin }: ChannelCreation): string {
  if (choice === 'STAFF')
    return staffBroadcast ? 'Piszą tylko nadawcy, reszta kadry czyta.' : 'Wyłączony: każdy z kadry pisze w grupie.';
  return isAdmin
    ? 'Kursanci nie widzą się nawzajem. Twoi kursanci dostaną wiadomość w rozmowie z Tobą, pozostali w „Ogłoszeniach szkoły”.'
    : 'Kursanci nie widzą się nawzajem. Każdy dostanie wiadomość w swojej rozmowie z Tobą.';
}
