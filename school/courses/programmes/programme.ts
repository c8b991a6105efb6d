import type { Material } from '#/courses/curriculum/types.ts';

/** What a teacher has put into a lesson of a course. */
export type PlannedLesson = {
  /** What other subjects call the lesson by: `lessonId('procenty')`. */
  key: string;
  title: string;
  type?: 'TEST' | 'EXAM';
  description?: string;
  topics?: string[];
  /** Markdown. */
  note?: string;
  /** Beside the note. */
  materials?: PlannedMaterial[];
  archived?: boolean;
};

export type PlannedMaterial = {
  title: string;
  kind: Exclude<Material, 'NOTE'>;
  url?: string;
  /** A file of the course. */
  file?: { name: string; text: string };
  forTeachers?: boolean;
};

export type Programme = { title: string; lessons: PlannedLesson[] }[];
