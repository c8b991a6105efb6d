import { Suspense, type ComponentProps } from 'react';
import { lazyView } from '#/platform/lazy-view';
import { Later } from '#/ui';

// They bring the calendar and its forms along.
const LessonSheets = lazyView(() => import('./LessonSheets'), 'LessonSheets');

/** What opens over a student's lessons. The screen beneath shows before it is there. */
export const LateLessonSheets = (props: ComponentProps<typeof LessonSheets>) => (
  <Later wanted={props.sheets.shown !== null}>
    <Suspense>
      <LessonSheets {...props} />
    </Suspense>
  </Later>
);
