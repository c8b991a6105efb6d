// A course of a whole school year, to look at and to measure.

import { idOf } from '../base/index.ts';
import { courseIds } from './courses.ts';
import { lessonsOf, modulesOf } from './lessons.ts';

const PER_MODULE = 12;

/** Makes the maths course this many lessons long. */
export function lengthenPath(count = 120) {
  const courseId = courseIds.matematyka;
  const missing = Math.max(0, count - lessonsOf(courseId).length);
  for (let made = 0; made < missing; made += PER_MODULE) {
    const title = `Zbiór zadań, część ${1 + made / PER_MODULE}`;
    modulesOf(courseId).push({
      id: idOf(`module/${title}`),
      title,
      lessons: Array.from({ length: Math.min(PER_MODULE, missing - made) }, (_, position) => {
        const key = `zadania-${made + position + 1}`;
        const name = `Zadania o ${made + position + 1} rowerach i jednym dzwonku`;
        return { id: idOf(`curriculum/${key}`), key, title: name, courseId, position };
      }),
    });
  }
}
