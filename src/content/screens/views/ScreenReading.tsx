import type { ReactNode } from 'react';
import { NoteSize, type ReadingSize } from '#/content/notes/reading-size';

/** A lesson is read further from the eyes than a note. */
const SCREEN_READ: ReadingSize = { size: 16.5, line: 25 };

export const ScreenReading = ({ children }: { children: ReactNode }) => (
  <NoteSize value={SCREEN_READ}>{children}</NoteSize>
);
