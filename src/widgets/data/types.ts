export type WidgetLesson = {
  id: string | null;
  startsAt: string;
  endsAt: string;
  /** The person on the other side of the lesson. */
  who: string;
  topic: string | null;
  /** "PLANNED", "COMPLETED" or "NO_SHOW". */
  status: string;
  moved?: boolean;
  mine: boolean;
};

/** What the widgets know of one person in one school. */
export type WidgetData = {
  staff: boolean;
  /** The lessons of the next days, by their start. */
  lessons: WidgetLesson[];
  /** Proposals of terms that wait for a decision; null as long as nobody knows. */
  pending: number | null;
  /** Unread messages; null as long as nobody knows. */
  unread: number | null;
  fetchedAt: string;
  tenantTid: string;
};

/** What there is to draw. */
export type WidgetSnapshot =
  | { kind: 'signedOut' }
  | { kind: 'expired' }
  | { kind: 'error'; message: string }
  /** `offline`: this was stored earlier, since nothing new could be had. */
  | { kind: 'data'; data: WidgetData; offline: boolean };
