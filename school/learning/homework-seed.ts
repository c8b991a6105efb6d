// The homework that a fresh school has: for Zofia, some in every state and of every form.

import type { SentAssignment, SentSubmission } from '#/learning/homework/api.ts';
import { at, minutesAgo } from '../base/index.ts';
import { courseIds } from '../courses/courses.ts';
import { lessonOf } from '../courses/lessons.ts';
import { user } from '../people/people.ts';
import { sowa, type School } from '../people/schools.ts';
import { assignmentId, attachment, submission } from './homework-records.ts';
import { submissionsOfOthers } from './submissions-seed.ts';

/**
 * Both lists stay with the school once seeded: `submit` pushes new hand-ins into `submissions`, so
 * that has to be a real, growing array.
 */
export type Homework = { assignments: SentAssignment[]; submissions: SentSubmission[] };

/**
 * Only what differs from the defaults in `task` needs to be given. `lesson` is the key that
 * `lessonOf` takes and no field of a sent assignment, so `task` takes it out before it spreads the
 * rest.
 */
type Task = Partial<SentAssignment> & { lesson?: string };

/**
 * Defaults come first and `fields` last, so whatever a task names itself wins. The course is that
 * of the lesson; without a lesson it is matematyka, unless `courseId` is given, as for `zgadnij`.
 * `lessonId` is left out altogether when there is no lesson, which is how the summary later groups
 * such tasks together.
 */
const task = (name: string, title: string, { lesson, ...fields }: Task): SentAssignment => ({
  id: assignmentId(name),
  courseId: lesson ? lessonOf(lesson).courseId : courseIds.matematyka,
  ...(lesson && { lessonId: lessonOf(lesson).id }),
  title,
  allowLateSubmission: true,
  submissionForm: 'TEXT',
  points: 10,
  practiceLessonIds: [],
  status: 'PUBLISHED',
  createdAt: at(-14, '10:00'),
  source: 'MANUAL',
  ...fields,
});

/**
 * A function and not a constant, so that the dates are worked out anew at each call. The mix
 * matters to what the routes show: `drabina` is a draft, which `published` drops; `krzyzowka` and
 * `hetman` are closed; `plotek` is past its date but still open, since late work is allowed by
 * default and Zofia has handed in nothing. The names are keys: submissions and `codeTasks` find
 * their task by the id made from them.
 */
const assignments = (): SentAssignment[] => [
  task('pizza', 'Ułamki na pizzy: siedmioro głodnych', {
    lesson: 'ulamki',
    points: 20,
    dueAt: at(-3, '20:00'),
    instructions:
      'Podziel 3 pizze między **siedem** osób tak, żeby nikt nie płakał.\n\n1. Ile dostanie każda?\n2. Na ile kawałków kroisz jedną pizzę?\n3. Narysuj albo opisz krojenie.',
  }),
  task('promocja', 'Upoluj promocję', {
    lesson: 'procenty',
    submissionForm: 'FILE',
    points: 15,
    dueAt: at(2, '20:00'),
    instructions:
      'Znajdź w domu paragon albo gazetkę z obniżką. Zrób zdjęcie i **pokaż obliczenia**: ile procent naprawdę taniej?',
  }),
  task('kroliki', 'Króliki w arkuszu', {
    lesson: 'potegi',
    submissionForm: 'LINK',
    dueAt: at(1, '20:00'),
    instructions: 'Policz w arkuszu króliki od marca do grudnia. Udostępnij arkusz i wklej jego adres.',
  }),
  task('plotek', 'Płotek dla ogródka babci', {
    lesson: 'pierwiastki',
    dueAt: at(-1, '20:00'),
    instructions: 'Ogródek jest kwadratem o polu 72 m². Ile metrów płotka kupić, jeśli sprzedają tylko całe metry?',
  }),
  task('waga', 'Trzy zagadki z wagą', {
    lesson: 'rownania',
    points: 12,
    dueAt: at(1, '18:00'),
    source: 'AI_TASKS',
    aiLabel: 'AI_ASSISTED_REVIEWED',
    instructions:
      'Ułóż i rozwiąż równania:\n\n- kot i 2 kg karmy ważą tyle co 3 takie koty bez 6 kg,\n- pół arbuza i kilogram to cały arbuz,\n- plecak waży 4 kg i jeszcze pół plecaka.',
  }),
  task('zagle', 'Powtórka: żagle i pierwiastki', {
    lesson: 'trojkaty',
    submissionForm: 'PRACTICE',
    points: 5,
    dueAt: at(3, '21:00'),
    practiceLessonIds: [lessonOf('trojkaty').id, lessonOf('pierwiastki').id],
  }),
  task('raport', 'Raport z nauki: ostatni tydzień', {
    submissionForm: 'REPORT',
    points: 5,
    dueAt: at(4, '20:00'),
    instructions: 'Co wyszło, co utknęło, o co chcesz zapytać? Wystarczą trzy zdania.',
  }),
  task('krzyzowka', 'Krzyżówka liczbowa na ferie', {
    status: 'CLOSED',
    dueAt: at(-20, '20:00'),
    allowLateSubmission: false,
    createdAt: at(-40, '10:00'),
  }),
  task('drabina', 'Drabina, kot i strażak', { lesson: 'pitagoras', status: 'DRAFT' }),

  task('kara', 'Sto razy to samo', {
    lesson: 'petle',
    points: 10,
    instructions: 'Napisz pętlę, która sto razy obiecuje poprawę. Ostatnia obietnica ma być inna niż pozostałe.',
  }),
  task('zgadnij', 'Gra: zgadnij liczbę', {
    courseId: courseIds.python,
    points: 20,
    dueAt: at(6, '20:00'),
    codeTask: { status: 'IN_PROGRESS' },
    instructions: 'Program losuje liczbę od 1 do 100 i mówi „za mało” albo „za dużo”. Napisz go we wtyczce do kodu.',
  }),
  task('hetman', 'Zagadka: mat w dwóch ruchach', {
    lesson: 'koncowki',
    status: 'CLOSED',
    dueAt: at(-30, '20:00'),
    createdAt: at(-45, '10:00'),
  }),
];

/**
 * Each name must be that of a task in `all`, because `submission` reads the course from the task
 * it finds and throws if there is none. `waga` keeps the default status SUBMITTED and so waits for
 * its grade, while `promocja` is RETURNED and may be handed in again as attempt 2.
 */
const submissions = (all: SentAssignment[]): SentSubmission[] => {
  // Grades name their teacher by id, not by key. The grade for `kara` has no `gradedBy`, so
  // readers must cope without one.
  const kacper = user('kacper').id;
  return [
    submission('pizza', all, {
      status: 'GRADED',
      content:
        'Każdy dostanie 3/7 pizzy. Kroję każdą na 7 kawałków i rozdaję po 3. Brat prosi o sprawdzenie, czy na pewno.',
      grade: {
        points: 18,
        comment: 'Kawałek po kawałku wszystko się zgadza. Zabrakło tylko zapisu działania, stąd 18 na 20.',
        gradedBy: kacper,
        gradedAt: minutesAgo(12),
      },
    }),
    submission('promocja', all, {
      status: 'RETURNED',
      submittedAt: at(-2, '19:05'),
      attachments: [
        attachment('paragon.png'),
        attachment('paragon-uwagi.png', { feedback: true, note: 'Zaznaczyłem, od czego liczyć procent.' }),
      ],
      returned: {
        comment: 'Piękny paragon! Brakuje tylko obliczeń. Dopisz je i oddaj jeszcze raz.',
        returnedAt: at(-1, '09:30'),
      },
    }),
    submission('waga', all, {
      submittedAt: minutesAgo(125),
      content: 'Kot waży 4 kg, arbuz 2 kg, a plecak 8 kg. Kot nie chciał wejść na wagę, więc uwierzyłam równaniu.',
    }),
    submission('kara', all, {
      status: 'GRADED',
      content: 'for i in range(99):\n    print("Poprawię się")\nprint("Od jutra")',
      grade: { points: 10, comment: 'Szczerość w ostatniej linijce doceniona.', gradedAt: at(-3, '12:00') },
    }),
  ];
};

export function seed(school: School): Homework {
  // Compared by identity, so it takes the very `sowa` object. Other schools begin empty, each with
  // arrays of its own that can be pushed to.
  if (school !== sowa) return { assignments: [], submissions: [] };
  // Made once and handed to both makers of submissions, so that every hand-in points at a task
  // that is also returned.
  const all = assignments();
  return { assignments: all, submissions: [...submissions(all), ...submissionsOfOthers(all)] };
}
