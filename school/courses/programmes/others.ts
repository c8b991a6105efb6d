/*
 * Holds two short courses, chess and English, as plain data, each a single module of lessons with
 * topics and a Markdown note. lessons.ts builds them separately, each under its own course id, so
 * they share nothing but this file and the one map of lesson keys.
 */
import type { Programme } from './programme.ts';

/**
 * No lesson here has a `type` or is archived, so `lessonsOf` and `taughtLessonsOf` both give all
 * three, at positions 0 to 2.
 */
export const szachy: Programme = [
  {
    title: 'Zanim stracisz hetmana',
    lessons: [
      {
        key: 'otwarcia',
        title: 'Pierwsze pięć ruchów',
        topics: ['Środek szachownicy', 'Rozwój figur', 'Roszada'],
        note: `## Trzy rzeczy na początek

1. Zajmij środek pionem.
2. Wyprowadź skoczki i gońce.
3. Schowaj króla: **roszada** przed dziesiątym ruchem.

Hetman, który już w drugim ruchu idzie na spacer, zwykle z niego nie wraca.`,
      },
      {
        key: 'widelki',
        title: 'Widełki i inne sztućce',
        topics: ['Widełki skoczka', 'Związanie', 'Szach z odsłony'],
        note: `## Skoczek je z dwóch talerzy

**Widełki** to jeden ruch, który grozi dwóm figurom naraz. Skoczek robi je najlepiej, bo nikt się go nie spodziewa.

**Związanie**: figura nie może odejść, bo za nią stoi król.`,
      },
      {
        key: 'koncowki',
        title: 'Samotny pion chce być hetmanem',
        topics: ['Opozycja', 'Reguła kwadratu'],
        note: `## Kto zdąży

Narysuj w myślach kwadrat od piona do ostatniej linii. Jeśli król przeciwnika wejdzie do niego swoim ruchem, dogoni piona.`,
      },
    ],
  },
];

/**
 * In schools other than `sowa`, enrollments.ts puts the classmates in this course. Its keys must
 * not repeat one from another programme, or `lessonOf` would find only the lesson that was built
 * last.
 */
export const angielski: Programme = [
  {
    title: 'Kettle on',
    lessons: [
      {
        key: 'small-talk',
        title: 'Small talk: pogoda i inne dramaty',
        topics: ['Question tags', 'Pogoda', 'Grzeczne narzekanie'],
        note: `## Lovely weather, isn't it?

- *It's a bit chilly, isn't it?* – Marzniemy oboje.
- *Not too bad, is it?* – Jest wspaniale, ale nie przesadzajmy.

Po zdaniu **twierdzącym** idzie pytanie przeczące. I odwrotnie.`,
      },
      {
        key: 'present-perfect',
        title: 'Have you ever… przypalić wodę na herbatę?',
        topics: ['Present Perfect', 'ever, never, yet'],
        note: `## Doświadczenia bez daty

*I **have burnt** the kettle.* – Zdarzyło się. Kiedy? Nie twoja sprawa.

*I **burnt** it yesterday.* – Jest data, więc Past Simple.`,
      },
    ],
  },
];
