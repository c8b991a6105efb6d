// Which content carries the mark of artificial intelligence. Records from older services have no `aiLabel` field:
// there, what is known of their origin decides. A field that says null is the service's word: no mark.

export type AiContentLabel = 'AI_GENERATED' | 'AI_ASSISTED_REVIEWED';

export const AI_LABEL_TEXT: Record<AiContentLabel, string> = {
  AI_GENERATED: 'Wygenerowane przez AI',
  AI_ASSISTED_REVIEWED: 'Przygotowane z pomocą AI, sprawdzone przez nauczyciela',
};

export const AI_LABEL_HINT: Record<AiContentLabel, string> = {
  AI_GENERATED: 'Tę treść napisała sztuczna inteligencja i może zawierać błędy.',
  AI_ASSISTED_REVIEWED:
    'Tę treść przygotowała sztuczna inteligencja, a nauczyciel ją sprawdził i za nią odpowiada. Mimo to może zawierać błędy — w razie wątpliwości zapytaj nauczyciela.',
};

type Labelled<Fields> = ({ aiLabel?: string | null } & Fields) | null | undefined;

const isAiLabel = (value: unknown): value is AiContentLabel =>
  value === 'AI_GENERATED' || value === 'AI_ASSISTED_REVIEWED';

function labelOf(aiLabel: string | null | undefined, madeByAi: boolean): AiContentLabel | null {
  if (aiLabel === undefined) return madeByAi ? 'AI_GENERATED' : null;
  return isAiLabel(aiLabel) ? aiLabel : null;
}

/** Briefs, summaries and digests: always written by AI. */
export function artifactAiLabel(artifact: Labelled<object>): AiContentLabel | null {
  if (!artifact) return null;
  return isAiLabel(artifact.aiLabel) ? artifact.aiLabel : 'AI_GENERATED';
}

/** Lessons of a course and their materials. */
export const contentAiLabel = (content: Labelled<{ origin?: string | null }>) =>
  content ? labelOf(content.aiLabel, content.origin === 'AI') : null;

export const practiceItemAiLabel = (item: Labelled<{ fromStudentLesson?: boolean | null }>) =>
  item ? labelOf(item.aiLabel, item.fromStudentLesson === true) : null;

export const assignmentAiLabel = (assignment: Labelled<{ source?: string | null }>) =>
  assignment
    ? labelOf(assignment.aiLabel, assignment.source === 'AI_OUTLINE' || assignment.source === 'AI_TASKS')
    : null;
