// What an interactive lesson is made of: as its teacher planned it, else part by part from its note.

import type { FragmentScreen } from '#/content/screens/types.ts';
import type { InteractiveContent, LessonFragment } from '#/learning/sessions/types.ts';
import { idOf } from '../../base/index.ts';
import type { Lesson } from '../../courses/lessons.ts';
import { questionsOf } from '../questions/index.ts';
import { petle } from './petle.ts';
import { pierwiastki } from './pierwiastki.ts';
import type { Plan, PlannedFragment } from './types.ts';

const plans = new Map<string, Plan>(Object.entries({ petle, pierwiastki }));

const CHECKS = 3;

/** A lesson that nobody has planned: its note is read part by part. */
function planFromNote({ key, title, note = '' }: Lesson): Plan {
  const parts = note.split(/^#{2,3} /m).filter((part) => part.trim());
  const askable = questionsOf(key).flatMap(({ type }, index) => (type === 'DRAWING' ? [] : [index]));
  const fragments = parts.map((part, index): PlannedFragment => {
    const [heading = title, ...text] = part.split('\n');
    const screens: FragmentScreen[] = [{ id: `${key}-${index}`, type: 'TEXT', markdown: text.join('\n').trim() }];
    return { title: heading, screens, asks: askable[index] };
  });
  return { fragments, check: askable.slice(parts.length).slice(0, CHECKS) };
}

export const planOf = (lesson: Lesson): Plan => plans.get(lesson.key) ?? planFromNote(lesson);

export const fragmentId = (lesson: Lesson, place: number) => idOf(`fragment/${lesson.key}/${place}`);

/** What students read of it. */
export const contentOf = (lesson: Lesson): InteractiveContent => ({
  fragments: planOf(lesson).fragments.map(({ title, screens }, index): LessonFragment => ({
    id: fragmentId(lesson, index),
    title,
    body: { screens },
    bodyHash: idOf(JSON.stringify(screens)),
  })),
});
