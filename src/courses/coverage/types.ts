/** Whose progress is asked for. */
export type CoverageSubject = { subjectType: 'STUDENT'; subjectId: string; courseId: string };

type TopicRef = { lessonId: string; title: string; position: number };

/** What the classes of a student have covered of a course, lesson by lesson. */
export type CoverageTree = {
  nodes: {
    lessonId?: string;
    title: string;
    position: number;
    /** "TODO" until a class has taken it up, "DONE" once covered. */
    state: string;
    started: boolean;
    archived?: boolean;
  }[];
  current: TopicRef | null;
  next: TopicRef | null;
};

/** A curriculum lesson that classes have taken up, with those classes. */
export type CoverageEntry = {
  id: string;
  subjectType: string;
  subjectId: string;
  courseId: string;
  curriculumLessonId?: string;
  status: 'IN_PROGRESS' | 'COMPLETED';
  completedAt: string | null;
  /** Ids of the classes. */
  sessionIds: string[];
};

export type ClassState = 'done' | 'current' | 'upcoming';

/** How far the student's classes are, by the id of the curriculum lesson. */
export type ClassStates = ReadonlyMap<string, ClassState>;
