// What students read of an interactive lesson.

import type { InteractiveContent, LessonFragment } from '#/learning/sessions/types.ts';
import { idOf } from '../../base/index.ts';
import type { Lesson } from '../lessons.ts';
import { planOf } from './plan.ts';

/**
 * Built from the lesson's key and the part's index, so reordering parts changes which part an id
 * means.
 */
export const fragmentId = (lesson: Lesson, place: number) => idOf(`fragment/${lesson.key}/${place}`);

/**
 * `bodyHash` comes from the screens' JSON, so changing a screen changes it too.
 */
export const contentOf = (lesson: Lesson): InteractiveContent => ({
  fragments: planOf(lesson).fragments.map(({ title, screens }, index): LessonFragment => ({
    id: fragmentId(lesson, index),
    title,
    body: { screens },
    bodyHash: idOf(JSON.stringify(screens)),
  })),
});
