// What the others have handed in and a teacher still has to look at.

import type { SentAssignment, SentSubmission } from '#/learning/homework/api.ts';
import { at, minutesAgo } from '../base/index.ts';
import { user, users } from '../people/people.ts';
import { attachment, submission } from './homework-records.ts';

/**
 * One hand-in before it becomes a record: by is the student's full name and task is the key of the
 * assignment. Any other field of a submission may be given too, and is passed on as it stands.
 */
type Work = Partial<SentSubmission> & { by: string; task: string };

/** Hand-ins of no more than a text: who, to which task, and how many minutes ago. */
const TEXTS: [by: string, task: string, minutes: number, content: string][] = [
  ['Adam Bąk', 'pizza', 4, 'Po 3/7. Pizzę kroję na 7, bo na 21 nóż się wygina.'],
  ['Agata Cicha', 'pizza', 9, '3 : 7 = 3/7 dla każdego. Ciszej się nie da, a nikt nie płacze.'],
  ['Alicja Dzik', 'plotek', 17, 'Bok to √72 ≈ 8,49 m, cztery boki to 33,94 m, więc 34 metry płotka.'],
  ['Amelia Fiołek', 'plotek', 26, 'Kupuję 34 m. Babcia mówi, że 35, bo furtka.'],
  ['Bartek Gawron', 'waga', 31, 'Kot: k + 2 = 3k − 6, czyli k = 4. Arbuz 2 kg. Plecak 8 kg, jak mój w środę.'],
  ['Błażej Hebda', 'waga', 48, 'Kot 4, arbuz 2, plecak 4 i pół plecaka, więc chyba 6?'],
  ['Celestyna Iskra', 'pizza', 55, 'Kroję każdą pizzę na siedem i rozdaję po trzy kawałki. Rysunek dorobię jutro.'],
  ['Dawid Jarząb', 'pizza', 70, 'Jedna pizza zostaje dla mnie. Resztę dzielcie sami.'],
  ['Dorota Kania', 'plotek', 95, '72 : 4 = 18 metrów.'],
  ['Emil Łoś', 'waga', 110, 'k + 2 = 3k − 6\n2k = 8\nk = 4\nArbuz: a/2 + 1 = a, więc a = 2.'],
  ['Eryk Malina', 'plotek', 140, '4 · √72 = 4 · 6√2 = 24√2 ≈ 33,9. Trzeba 34 metry.'],
  ['Filip Narcyz', 'waga', 170, 'Wszystko policzyłem w pamięci i wszystko wyszło pięknie: 4, 2, 8.'],
  ['Gabriela Ogórek', 'pizza', 200, 'Każdy dostaje 3/7. Sprawdziłam: 7 · 3/7 = 3. Zgadza się co do okruszka.'],
  ['Gustaw Pająk', 'plotek', 260, '34 m. Pajęczyną wyszłoby taniej.'],
  ['Iga Rosa', 'waga', 320, 'Plecak: p = 4 + p/2, więc p/2 = 4 i p = 8.'],
  ['Igor Sęk', 'pizza', 400, 'Trzy siódme. Dlaczego akurat siedem osób?'],
  ['Jagoda Śliwa', 'plotek', 610, '√72 leży między 8 a 9, bliżej 8,5. Razem około 34 metrów.'],
  ['Janek Trzmiel', 'waga', 800, 'Kot waży 4 kg. Nasz waży 7, ale on jest ponad matematykę.'],
  ['Julia Ugór', 'pizza', 1500, '3/7, czyli trochę mniej niż pół. Wiktor i tak weźmie dwa kawałki.'],
  ['Kaja Wrona', 'plotek', 1700, 'Ogródek ma bok 8,5 m, płotek 34 m, a wrony i tak przelecą górą.'],
  ['Klara Ząbek', 'waga', 2100, 'Arbuz: pół arbuza to kilogram, więc cały 2 kg.'],
  ['Leon Żbik', 'pizza', 2600, 'Każda pizza na 7 części, po jednej z każdej dla wszystkich.'],
  ['Lidia Babka', 'plotek', 3100, 'Wyszło 33,94. Zaokrągliłam do 33 i płotek się nie domknął.'],
  ['Łucja Czapla', 'waga', 3600, 'Rozwiązałam dwa z trzech. Plecak jeszcze ważę.'],
  ['Maja Dudek', 'pizza', 4400, 'Po 3/7 pizzy na osobę i jedna serwetka.'],
  ['Mikołaj Grab', 'plotek', 5200, 'Pole 72, więc bok 8,5, obwód 34.'],
];

/**
 * The \n signs split this into three lines of Python: a loop, its indented body and a last print
 * outside the loop. Run, it would print 99 equal lines and then one more, 100 in all. The four
 * spaces after the first \n matter, as Python takes the body of a loop from its indentation.
 */
const codeWork = 'for i in range(99):\n    print("Poprawię się")\nprint("No dobrze, od wtorku")';

/**
 * A function and not a constant, so that minutesAgo and at are worked out anew on each call; a
 * list built once would keep the times of its first reading. Rows of TEXTS become the same shape
 * as the longer entries: minutes turns into submittedAt, so a row with 4 was handed in four
 * minutes ago. One student appears twice with the same task: the first try was returned two days
 * back, and the second, marked attempt 2, came 22 minutes ago. That pair has to keep its order in
 * time, with the return between the two.
 */
const works = (): Work[] => [
  ...TEXTS.map(([by, task, minutes, content]) => ({ by, task, content, submittedAt: minutesAgo(minutes) })),
  {
    by: 'Nadia Jemioła',
    task: 'promocja',
    submittedAt: minutesAgo(40),
    content: 'Było 80 zł, jest 60 zł, czyli o 25% taniej. Na gazetce napisali 30.',
    attachments: [attachment('gazetka.png'), attachment('obliczenia.png')],
  },
  {
    by: 'Oskar Kozioł',
    task: 'promocja',
    submittedAt: minutesAgo(75),
    attachments: [
      attachment('paragon-oskara.png'),
      attachment('wyjasnienie.wav', {
        kind: 'AUDIO',
        contentType: 'audio/wav',
        sizeBytes: 16_044,
        hasThumb: false,
        previewable: false,
        note: 'Wolę opowiedzieć niż pisać.',
      }),
    ],
  },
  { by: 'Pola Mrówka', task: 'kroliki', submittedAt: minutesAgo(130), content: 'https://arkusze.example/kroliki-poli' },
  { by: 'Róża Oset', task: 'kara', submittedAt: minutesAgo(190), content: codeWork },
  {
    by: 'Stefan Piórko',
    task: 'plotek',
    submittedAt: at(-3, '17:10'),
    content: '72 metry, bo tyle jest w zadaniu.',
    status: 'RETURNED',
    returned: {
      comment: '72 to pole, a płotek biegnie po obwodzie. Jaki bok ma ten kwadrat?',
      returnedAt: at(-2, '09:00'),
    },
  },
  {
    by: 'Stefan Piórko',
    task: 'plotek',
    attempt: 2,
    submittedAt: minutesAgo(22),
    content: 'Bok to √72, czyli prawie 8,5 m. Cztery boki to 34 m. Teraz rozumiem, czemu babcia się śmiała.',
  },
  {
    by: 'Tosia Rzepka',
    task: 'pizza',
    submittedAt: at(-5, '16:30'),
    content: 'Każdy dostaje 3/7 pizzy, a ja dokładki.',
    status: 'GRADED',
    grade: { points: 20, comment: 'Bez zarzutu. Dokładka zasłużona.', gradedAt: at(-4, '10:15') },
  },
];

/**
 * Takes by and task off each entry and hands the rest to submission, together with the list of
 * assignments that the task key refers to. The name becomes an id by an exact match of fullName
 * within zofia's school, so the spelling here must agree with the people's list, Polish letters
 * included. A name that isn't found gives undefined, and reading its id throws, which fails the
 * whole list and not just one entry. If two people there shared a name, the first would get the
 * work. studentId stands after the spread fields, so it wins over one given in an entry.
 */
export const submissionsOfOthers = (all: readonly SentAssignment[]): SentSubmission[] =>
  works().map(({ by, task, ...fields }) =>
    submission(task, all, {
      ...fields,
      studentId: users.find(({ fullName, school }) => fullName === by && school === user('zofia').school)!.id,
    }),
  );
