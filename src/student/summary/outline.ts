// The outline of a lesson's summary: which section belongs where, and the tasks and words to learn.

import { isRecord } from '#/api/problems';

export const BUCKETS = ['WHAT', 'REMEMBER', 'TODO', 'TIPS'] as const;
export type SummaryBucket = (typeof BUCKETS)[number];

export const BUCKET_LABEL: Record<SummaryBucket, { title: string; hint: string }> = {
  WHAT: { title: 'Co było', hint: 'przebieg lekcji' },
  REMEMBER: { title: 'Zapamiętaj', hint: 'pojęcia, słowa, zasady' },
  TODO: { title: 'Do zrobienia', hint: 'przed następną lekcją' },
  TIPS: { title: 'Wskazówki', hint: 'od nauczyciela i z analizy' },
};

export type GlossaryEntry = readonly [term: string, meaning: string];

export type LessonOutline = {
  sections: { heading: string; bucket: SummaryBucket }[];
  tasks: string[];
  glossary: GlossaryEntry[];
  quote: string;
};

const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);
const isText = (value: unknown): value is string => typeof value === 'string';

/** Null for what is no outline. Entries that make no sense are left out. */
export function parseOutline(text: string | null | undefined): LessonOutline | null {
  let value: unknown;
  try {
    value = JSON.parse(text ?? '');
  } catch {
    return null;
  }
  if (!isRecord(value) || !Array.isArray(value.sections)) return null;
  return {
    sections: listOf(value.sections).flatMap((section) =>
      isRecord(section) && isText(section.heading)
        ? [{ heading: section.heading, bucket: BUCKETS.find((one) => one === section.bucket) ?? 'WHAT' }]
        : [],
    ),
    tasks: listOf(value.tasks).filter((task): task is string => isText(task) && task.trim() !== ''),
    glossary: listOf(value.glossary).flatMap((entry) => {
      const [term, meaning, ...more] = listOf(entry);
      return isText(term) && isText(meaning) && more.length === 0 ? [[term, meaning] as const] : [];
    }),
    quote: isText(value.quote) ? value.quote.trim() : '',
  };
}
