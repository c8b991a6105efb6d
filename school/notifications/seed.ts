// What has come to people in the last days.

import { at, idOf, minutesAgo } from '../base/index.ts';
import { courseIds } from '../courses/courses.ts';
import type { AccountName } from '../people/people.ts';

type Seed = {
  to: AccountName;
  type: string;
  subject: string;
  body: string;
  createdAt: string;
  isRead?: boolean;
  data?: Record<string, string | number>;
};

/** Zofia's weekly lessons: number 5 was the last one held, and its summary still waits for the teacher. */
const weekly = (week: number) => idOf(`lesson/zofia/${week}`);

export const seeds = (): Seed[] => {
  const maths = courseIds.matematyka;
  const pizza = idOf(`submission/${idOf('Leon Żbik@sowa')}/pizza/1`);
  return [
    {
      to: 'zofia',
      type: 'SUBMISSION_GRADED',
      subject: 'Praca sprawdzona: ułamki na pizzy',
      body: 'Kacper Wilczek: „Kawałek po kawałku wszystko się zgadza. Zabrakło tylko zapisu działania, stąd 18 na 20.”',
      createdAt: minutesAgo(12),
      data: { courseId: maths },
    },
    {
      to: 'zofia',
      type: 'LESSON_REMINDER',
      subject: 'Matematyka już pojutrze',
      body: 'Kacper prosi, żeby mieć pod ręką linijkę.',
      createdAt: minutesAgo(50),
      data: { lessonId: weekly(6) },
    },
    {
      to: 'zofia',
      type: 'AI_SUMMARY_READY',
      subject: 'Podsumowanie lekcji czeka',
      body: 'Co było, co wyszło i co powtórzyć przed następną.',
      createdAt: minutesAgo(130),
      isRead: true,
      data: { sessionId: weekly(4) },
    },
    {
      to: 'zofia',
      type: 'PRACTICE_REMINDER',
      subject: 'Pięć minut z pierwiastkami?',
      body: 'Twoja seria trwa już 6 dni.',
      createdAt: at(-1, '18:00'),
    },
    {
      to: 'zofia',
      type: 'MESSAGE_RECEIVED',
      subject: 'Kacper Wilczek',
      body: 'Świetnie Ci poszło z tym trójkątem!',
      createdAt: at(-1, '15:12'),
      isRead: true,
    },
    {
      to: 'zofia',
      type: 'SESSION_CANCELLED_BILLABLE',
      subject: 'Odwołana lekcja została policzona',
      body: 'Lekcję odwołano mniej niż dobę przed początkiem.',
      createdAt: at(-2, '10:05'),
      isRead: true,
    },
    {
      to: 'zofia',
      type: 'COURSE_COMPLETED',
      subject: 'Szachy dla niecierpliwych: ukończone',
      body: 'Ostatnia partia za Tobą. Dostęp do materiałów zostaje.',
      createdAt: at(-5, '16:20'),
      isRead: true,
      data: { courseId: courseIds.szachy },
    },
    {
      to: 'kacper',
      type: 'UNMARKED_LESSONS_REMINDER',
      subject: 'Lekcje czekają na oznaczenie',
      body: 'Oznacz, które lekcje z tego tygodnia się odbyły.',
      createdAt: minutesAgo(95),
    },
    {
      to: 'kacper',
      type: 'BOOKING_TERM_PROPOSED',
      subject: 'Prośba o nowy termin',
      body: 'Uczeń prosi o przełożenie lekcji.',
      createdAt: minutesAgo(180),
    },
    {
      to: 'kacper',
      type: 'AI_SUMMARY_READY',
      subject: 'Podsumowanie do zatwierdzenia',
      body: 'Zofia Lipka zobaczy je dopiero po Twojej zgodzie.',
      createdAt: at(-1, '18:20'),
      data: { sessionId: weekly(5) },
    },
    {
      to: 'kacper',
      type: 'SUBMISSION_RECEIVED',
      subject: 'Nowa praca do sprawdzenia',
      body: 'Leon Żbik podzielił pizzę na siedem osób.',
      createdAt: minutesAgo(2600),
      isRead: true,
      data: { submissionId: pizza },
    },
    {
      to: 'jadwiga',
      type: 'AI_CREDITS_LOW',
      subject: 'Kończą się kredyty AI na start',
      body: 'Niewykorzystane przepadną za kilka dni.',
      createdAt: minutesAgo(30),
    },
    {
      to: 'jadwiga',
      type: 'ENROLLMENT_CONFIRMED',
      subject: 'Nowa uczennica',
      body: 'Hanna Kruk dołącza do kursu „Python od zera do węża”.',
      createdAt: at(-1, '11:45'),
      isRead: true,
    },
    {
      to: 'ryszard',
      type: 'PLATFORM_INVOICE_ISSUED',
      subject: 'Nowa faktura',
      body: 'Faktura za ten miesiąc czeka w panelu.',
      createdAt: at(-2, '08:00'),
    },
  ];
};
