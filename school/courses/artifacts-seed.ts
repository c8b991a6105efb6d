// What AI has written about Zofia's lessons: published summaries, one that waits for her teacher, a brief for him.

import type { SentArtifact } from '#/courses/artifacts/api.ts';
import { at, idOf } from '../base/index.ts';
import { user } from '../people/people.ts';
import { sowa, type School } from '../people/schools.ts';

/**
 * What a text has to bring itself. Any other field given here replaces the default that `about`
 * sets.
 */
type Text = Pick<SentArtifact, 'type' | 'title' | 'content'> & Partial<SentArtifact>;

/** `week` counts Zofia's weekly lessons; the sixth was the last one held. */
function about(week: number, daysAgo: number, { type, ...fields }: Text): SentArtifact {
  // One time serves as both creation and generation. The ids below are built from type and week,
  // so two texts of one type for the same week would clash. `fields` is spread last so that a text
  // can override the approved and published defaults.
  const written = at(-daysAgo, '18:12');
  return {
    artifactId: idOf(`artifact/${type}/${week}`),
    lessonId: idOf(`lesson/zofia/${week}`),
    studentId: user('zofia').id,
    type,
    status: 'PUBLISHED',
    reviewDecision: 'APPROVED',
    createdAt: written,
    publishedAt: at(-daysAgo, '20:30'),
    provenance: { aiLabel: 'AI_ASSISTED_REVIEWED', generatedAt: written },
    ...fields,
  };
}

/**
 * Spread into a text, it undoes the published defaults of `about`. `provenance` is replaced as a
 * whole, so its time is worked out again here: pass the same `daysAgo` to both, as the sail
 * summary does with 5.
 */
const unreviewed = (daysAgo: number): Partial<SentArtifact> => ({
  status: 'PENDING_REVIEW',
  reviewDecision: null,
  publishedAt: null,
  provenance: { aiLabel: 'AI_GENERATED', generatedAt: at(-daysAgo, '18:12') },
});

/**
 * The headings and the two tasks appear again in EQUATIONS_OUTLINE, so change them in both places.
 */
const EQUATIONS = `## Co było na lekcji

Ważyliśmy mąkę, cukier i jednego pluszowego jeża. Z każdej szalki można było coś zdjąć, byle **z obu naraz**.

## Zapamiętaj

- Równanie to waga w równowadze.
- Wyraz przeniesiony na drugą stronę **zmienia znak**.
- Na końcu zawsze podstaw wynik i sprawdź.

## Do zrobienia

- Rozwiąż trzy zagadki z wagą.
- Ułóż własną zagadkę dla młodszego brata.

## Wskazówki

Układanie równań do zadań z treścią szło świetnie. Przy przenoszeniu czasem ucieka jeszcze znak – powtarzaj go na głos.`;

/**
 * Sent as a JSON string, since the content of an artifact is text. Each glossary entry is a pair
 * of term and explanation.
 */
const EQUATIONS_OUTLINE = {
  sections: [
    { heading: 'Co było na lekcji', bucket: 'WHAT' },
    { heading: 'Zapamiętaj', bucket: 'REMEMBER' },
    { heading: 'Do zrobienia', bucket: 'TODO' },
    { heading: 'Wskazówki', bucket: 'TIPS' },
  ],
  tasks: ['Rozwiąż trzy zagadki z wagą', 'Ułóż własną zagadkę dla młodszego brata'],
  glossary: [
    ['równanie', 'dwa wyrażenia, które ważą tyle samo'],
    ['niewiadoma', 'liczba, która jeszcze się ukrywa'],
  ],
  quote: 'Jeż waży tyle, ile trzeba.',
};

/**
 * Has no section of tips, and no digest or outline is seeded for it, so it shows a summary that
 * stands alone.
 */
const ROOTS = `## Co było na lekcji

Kupowaliśmy płotek do kwadratowego ogródka. Pole było znane, bok – dopiero po wyciągnięciu **pierwiastka**.

## Zapamiętaj

- √49 = 7, bo 7 · 7 = 49.
- Gdy nie wychodzi równo, szukaj dwóch sąsiadów: √50 leży tuż za siódemką.

## Do zrobienia

- Policz płotek dla ogródka babci.`;

/**
 * Once this summary is approved, its digest is made from the first line that starts with "- ",
 * here the one on the area of a triangle. Moving another list above it changes the digest.
 */
const SAILS = `## Co było na lekcji

Szyliśmy żagiel z gazety. Wyszło, że trójkąt to **połowa prostokąta**, a gazeta słabo znosi wiatr.

## Zapamiętaj

- Pole trójkąta: podstawa razy wysokość, podzielone przez dwa.
- Wysokość może wyjść poza trójkąt.

## Do zrobienia

- Weź cyrkiel: na następnej lekcji dokończymy trójkąty rozwartokątne.`;

/**
 * Makes new objects at each call. Reviews change the stored records in place, so a reset gets the
 * untouched state back from here. Other schools start with none.
 */
export function seed(school: School): SentArtifact[] {
  if (school !== sowa) return [];
  // Built ahead of the list because the digest below names it as its parent.
  const equations = about(4, 12, {
    type: 'STUDENT_SUMMARY',
    title: 'Równania z wagą kuchenną',
    content: EQUATIONS,
    reviewDecision: 'EDITED_APPROVED',
  });
  // The one text that waits for review, and so the one a review can be tried on; the student can't
  // see it until then.
  const sails = about(5, 5, {
    type: 'STUDENT_SUMMARY',
    title: 'Pole trójkąta i żagiel',
    content: SAILS,
    ...unreviewed(5),
  });
  // The teacher's summary and the brief are published too, by the defaults; their type is what
  // keeps them from the student. They set their own `provenance` to keep the label of an
  // unreviewed text.
  return [
    sails,
    about(5, 5, {
      type: 'TEACHER_SUMMARY',
      title: 'Pole trójkąta i żagiel: dla nauczyciela',
      content:
        '**Zrozumiała:** skąd bierze się połowa we wzorze.\n\n**Do powtórki:** wysokość poza trójkątem. Zofia zawsze rysuje ją w środku.\n\n**Nastrój:** śmiech przez 9 minut, żagiel poszedł na dno.',
      provenance: { aiLabel: 'AI_GENERATED', generatedAt: at(-5, '18:12') },
    }),
    equations,
    about(4, 12, {
      type: 'STUDENT_DIGEST',
      title: 'W skrócie',
      content: 'Równanie to waga: co zdejmujesz z jednej strony, zdejmij i z drugiej. Pilnuj znaku.',
      parentId: equations.artifactId,
    }),
    about(4, 12, { type: 'STUDENT_OUTLINE', title: 'Plan', content: JSON.stringify(EQUATIONS_OUTLINE) }),
    about(3, 19, { type: 'STUDENT_SUMMARY', title: 'Pierwiastki bez bólu', content: ROOTS }),
    about(6, 0, {
      type: 'PRE_LESSON_BRIEF',
      title: 'Przed lekcją z Zofią',
      content:
        '- Ostatnio: żagiel i pole trójkąta, **niedokończone**.\n- Oddała trzy zagadki z wagą, czekają na ocenę.\n- W powtórkach potyka się o pierwiastki (46%).\n\nPomysł na start: niech sama narysuje trójkąt, którego wysokość „uciekła”.',
      provenance: { aiLabel: 'AI_GENERATED', generatedAt: at(0, '06:00') },
    }),
  ];
}
