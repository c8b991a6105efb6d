// What students are asked about each lesson.

import { idOf } from '../../base/index.ts';
import { matematyka } from './matematyka.ts';
import { python } from './python.ts';
import type { Question } from './question.ts';
import { szachy } from './szachy.ts';

/** `lesson` is the lesson's key. */
export type LessonQuestion = Question & { id: string; lesson: string };

/**
 * The id comes from the lesson's key and the question's place, so inserting or reordering gives
 * later questions other ids. Should two subjects use the same key, the later spread wins.
 */
const questions = Object.entries({ ...matematyka, ...python, ...szachy }).flatMap(([lesson, asked]) =>
  asked.map((one, index): LessonQuestion => ({ ...one, id: idOf(`question/${lesson}/${index}`), lesson })),
);
const byId = new Map(questions.map((one) => [one.id, one]));

/**
 * An unknown key gives an empty list, which isReady takes as no quiz to pass.
 */
export const questionsOf = (lesson: string): LessonQuestion[] => questions.filter((one) => one.lesson === lesson);
/**
 * Expects an id that came from these questions.
 */
export const questionOf = (id: string): LessonQuestion => byId.get(id)!;
