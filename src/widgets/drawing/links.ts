// Where a tap on a widget leads: the app opens the screen of that address.
const SCHEME = 'app.pelvan://';

export const widgetLinks = {
  home: SCHEME,
  lessons: `${SCHEME}lessons`,
  proposals: `${SCHEME}lessons?inbox=1`,
  messages: `${SCHEME}messages`,
  /** A lesson without an id is found in its day. */
  lesson: ({ lessonId, startsAt }: { lessonId: string | null; startsAt: string }) =>
    lessonId ? `${SCHEME}lessons/${lessonId}` : `${SCHEME}lessons?at=${encodeURIComponent(startsAt)}`,
};
