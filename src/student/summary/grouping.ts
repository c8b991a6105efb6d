// What a student reads about a lesson: what happened, what to remember, what to do, and tips.

import { BUCKETS, type GlossaryEntry, type LessonOutline, type SummaryBucket } from './outline';
import { listItems, splitSections, stripEmoji, tablePairs, TABLE_LINE, type SummarySection } from './sections';

const MAX_TASKS = 12;
const MAX_WORDS = 40;

const NEITHER_LETTER_NOR_DIGIT = new RegExp('[^\\p{L}\\p{N}]+', 'gu');

/** A heading without all that may differ between a summary and its outline. */
const headingKey = (heading: string) => stripEmoji(heading).toLowerCase().replace(NEITHER_LETTER_NOR_DIGIT, ' ').trim();

// Beginnings of words, in the order in which they decide.
const BUCKET_PATTERNS: readonly [SummaryBucket, readonly string[]][] = [
  [
    'TODO',
    [
      'zadani',
      'zadań',
      'na następn',
      'do zrobienia',
      'praca własn',
      'samodzieln',
      'przygotuj',
      'ćwiczeni',
      'homework',
      'task',
      'next lesson',
    ],
  ],
  [
    'REMEMBER',
    [
      'słownicz',
      'słownictw',
      'pojęci',
      'kluczow',
      'zapamięt',
      'wzor',
      'wzór',
      'zasad',
      'definicj',
      'glossary',
      'vocabulary',
      'key point',
      'remember',
      'reguł',
    ],
  ],
  [
    'TIPS',
    [
      'wyszło',
      'brawa',
      'do powtórki',
      'powtórk',
      'uważaj',
      'błęd',
      'błąd',
      'od nauczyciel',
      'bonus',
      'wskazówk',
      'rada',
      'porad',
      'tip',
      'feedback',
      'mocne',
      'słabe',
      'do poprawy',
    ],
  ],
  ['WHAT', ['co było', 'przebieg', 'na lekcji', 'omówi', 'cześć', 'hej', 'wstęp', 'intro', 'summary', 'podsumowanie']],
];

const IMPERATIVE_ITEM =
  /^\s*\d+\.\s+\**\s*(?:napisz|zrób|przeczytaj|przygotuj|powtórz|rozwiąż|opowiedz|znajdź|posłuchaj|obejrzyj|wykonaj)/im;
const BOLD_TERM = /^\s*[-*]\s+\*\*[^*]+\*\*\s*[—–-]/;

/** Where a section belongs, by its heading, else by what it looks like. */
export function bucketHeuristic(heading: string, body: string): SummaryBucket {
  // With spaces around, a word can be looked for whole.
  const words = ` ${headingKey(heading)} `;
  if (words.includes(' do powtórki ')) return 'TIPS';
  if (words.startsWith(' powtórk')) return 'WHAT';
  // "To dobrze Ci poszło" is no task.
  if (words.includes(' to do ')) return 'TODO';
  const named = BUCKET_PATTERNS.find(([, beginnings]) =>
    beginnings.some((beginning) => words.includes(` ${beginning}`)),
  );
  if (named) return named[0];
  if (IMPERATIVE_ITEM.test(body)) return 'TODO';
  return body.split('\n').some((line) => TABLE_LINE.test(line) || BOLD_TERM.test(line)) ? 'REMEMBER' : 'WHAT';
}

type GroupedSummary = {
  buckets: Record<SummaryBucket, SummarySection[]>;
  tasks: string[];
  glossary: GlossaryEntry[];
  quote: string;
};

/** The outline's word counts; where it says nothing, the summary itself does. */
export function groupSummary(markdown: string, outline: LessonOutline | null): GroupedSummary {
  const known = new Map(outline?.sections.map(({ heading, bucket }) => [headingKey(heading), bucket]));
  const placed = splitSections(markdown).map((section) => ({
    section,
    bucket: known.get(headingKey(section.heading)) ?? bucketHeuristic(section.heading, section.body),
  }));
  const inBucket = (wanted: SummaryBucket) =>
    placed.filter(({ bucket }) => bucket === wanted).map(({ section }) => section);
  const buckets = Object.fromEntries(BUCKETS.map((bucket) => [bucket, inBucket(bucket)])) as GroupedSummary['buckets'];
  const tasks = outline?.tasks.length ? outline.tasks : buckets.TODO.flatMap(({ body }) => listItems(body));
  const glossary = outline?.glossary.length
    ? outline.glossary
    : buckets.REMEMBER.flatMap(({ body }) => tablePairs(body));
  return {
    buckets,
    tasks: tasks.slice(0, MAX_TASKS),
    glossary: glossary.slice(0, MAX_WORDS),
    quote: outline?.quote ?? '',
  };
}
