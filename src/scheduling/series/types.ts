/** A weekly rule that makes many lessons. */
export type LessonSeries = { id: string; rrule: string; dtStart: string };

export type NewSeriesFields = {
  instructorId?: string;
  studentId?: string;
  groupId?: string;
  courseId: string;
  rrule: string;
  dtStart: string;
  durationMinutes: number;
  timezone: string;
};

/** Each warning stands for one lesson that clashes with another. */
export type CreatedSeries = { series: LessonSeries; warnings?: unknown[] };
