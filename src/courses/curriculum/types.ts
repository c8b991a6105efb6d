export type Material = 'NOTE' | 'FILE' | 'LINK' | 'VIDEO' | 'AUDIO';

export type LessonMaterial = {
  id: string;
  title: string;
  position: number;
  kind: Material;
  url: string | null;
  /** The course file that holds it. */
  assetId: string | null;
  /** Markdown of a note. */
  body: string | null;
  /** "INSTRUCTOR": hidden from students. */
  visibility?: string;
  /** "AI": made with AI. */
  origin?: string;
  /** The mark it carries; null says that it needs none. */
  aiLabel?: string | null;
};

export type CurriculumLesson = {
  id: string;
  title: string;
  /** "LESSON", or "TEST" and "EXAM" for tests. */
  type: string;
  position: number;
  description: string | null;
  archived?: boolean;
  /** False while the student can't open it yet. */
  unlocked?: boolean;
  origin?: string;
  aiLabel?: string | null;
  /** Sent with a full lesson, and with some structures. */
  materials?: LessonMaterial[];
  topics: { id: string; title: string; position: number }[];
  interactivePassed: boolean | null;
  recommended: boolean | null;
};

/** In the order sent: whoever lists it sorts by position. */
export type CurriculumModule = { id: string; title: string; position: number; lessons: CurriculumLesson[] };

export type Curriculum = {
  /** The course's id. */
  id: string;
  courseId: string;
  version: number | null;
  modules: CurriculumModule[];
};

export type ContentAsset = { id: string; fileName: string; contentType: string };
