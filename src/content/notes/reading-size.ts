import { createContext } from 'react';

export type ReadingSize = { size: number; line: number };

/** For notes that stand alone. */
export const READ: ReadingSize = { size: 15, line: 23 };

/** How large the texts below are read. */
export const NoteSize = createContext(READ);
