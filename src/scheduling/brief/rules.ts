// A lesson's place in its course: what to know before it, and what became of its topic.

import type { NameOf } from '#/session/people/directory';
import { plural } from '#/ui/dates';
import type { HeldTopic, ScheduledLesson } from '../lessons/types';
import type { LessonBrief, TopicSubject } from './queries';

/** Whose progress a decision about the lesson's topic changes. */
export function lessonSubject({ groupId, studentId, courseId }: ScheduledLesson): TopicSubject | null {
  // A lesson with both ids counts for the group, and the type chosen below tests groupId again so
  // that type and id agree.
  const subjectId = groupId || studentId;
  // A decision needs both a subject and a course; without either there is nothing to record
  // progress against.
  if (!subjectId || !courseId) return null;
  return { subjectType: groupId ? 'GROUP' : 'STUDENT', subjectId, courseId };
}

/**
 * Partial makes a lookup possibly undefined in the types, so the reader of this table has to
 * handle an outcome that is not listed.
 */
const OUTCOMES: Partial<Record<string, { word: string; tone: 'positive' | 'muted' | 'info' }>> = {
  COMPLETED: { word: 'zrobiony', tone: 'positive' },
  SKIPPED: { word: 'pominięty', tone: 'muted' },
  CONTINUED: { word: 'kontynuowany', tone: 'info' },
};

export function heldTopicChip({ title, outcome }: HeldTopic) {
  // An outcome outside the table is shown as its raw word in a neutral tone instead of failing.
  // COMPLETED gives "title · zrobiony" in the positive tone.
  const { word, tone } = OUTCOMES[outcome] ?? { word: outcome, tone: 'neutral' as const };
  return { label: `${title} · ${word}`, tone };
}

/**
 * Without a topic there are no chips, not even for the group's progress. Ordinal 3, not stuck,
 * pinned, with 5 of 8 done gives "3. lekcja", "przypięty" and "5/8 w grupie".
 */
export function topicChips({ topic, groupProgress: group }: LessonBrief) {
  if (!topic) return [];
  // Conditions that do not hold leave false, null or undefined in the array, and the filter at the
  // end removes them. The ordinal is compared with null, so a 0 would still be shown.
  return [
    topic.ordinal != null && ({ label: `${topic.ordinal}. lekcja`, tone: 'muted' } as const),
    topic.stuck && ({ label: 'utknięty', tone: 'warn' } as const),
    topic.pinned && ({ label: 'przypięty', tone: 'info' } as const),
    group && ({ label: `${group.completed}/${group.total} w grupie`, tone: 'muted' } as const),
  ].filter((chip) => chip !== false && chip != null);
}

/**
 * Absent homework counts as zeros and gives no chips. With 2 to grade, 0 missing and 1 submitted
 * the result is "2 do oceny" and "1 oddane".
 */
function homeworkChips({ homework }: LessonBrief) {
  return [
    { count: homework?.toGrade ?? 0, word: 'do oceny', tone: 'warn' as const },
    { count: homework?.missing ?? 0, word: 'nieoddane', tone: 'danger' as const },
    { count: homework?.submitted ?? 0, word: 'oddane', tone: 'positive' as const },
  ].flatMap(({ count, word, tone }) => (count > 0 ? { label: `${count} ${word}`, tone } : []));
}

/** What the brief has to say, cut short where there is little room; null when that is nothing. */
export function briefParts(brief: LessonBrief, { nameOf, compact }: { nameOf?: NameOf; compact?: boolean } = {}) {
  // Falls back to "1 uczeń" both when no nameOf is given and when it returns null or undefined for
  // the id.
  const name = (id: string) => nameOf?.(id) ?? plural(1, 'uczeń', 'uczniowie', 'uczniów');
  // Both lists are cut before they are formatted, to 2 entries each when compact, otherwise to 6
  // weak areas and 8 missed topics. Nothing tells the reader of the result that entries were left
  // out.
  const parts = {
    topic: brief.topic?.title,
    topicChips: topicChips(brief),
    last: brief.lastSummary?.text?.trim(),
    problems: (brief.weakAreas ?? []).slice(0, compact ? 2 : 6).map(({ title }) => `• ${title}`),
    missed: (brief.absentMissedTopics ?? [])
      .slice(0, compact ? 2 : 8)
      .map(({ studentId, title }) => `• ${name(studentId)}: ${title}`),
    homework: homeworkChips(brief),
  };
  // The chips of the topic are not asked about: the topic counts through its title alone. A
  // summary of blanks is already trimmed to an empty string here and counts as nothing.
  const isEmpty =
    !parts.topic && !parts.last && !parts.problems.length && !parts.missed.length && !parts.homework.length;
  return isEmpty ? null : parts;
}
