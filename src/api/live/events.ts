// What a live event of the school means for the cached data, and how that is read again.

import type { QueryClient } from '@tanstack/react-query';
import { readJointly } from '../joint-read';
import { ROOT } from '../keys';

type RootKey = readonly [(typeof ROOT)[keyof typeof ROOT]];

type EventEffect = {
  /** Every cached query under these keys is out of date. */
  keys: readonly RootKey[];
  refreshSession?: true;
  /** Present when the coverage of a course changed; null or an empty text means all courses. */
  coverageCourseId?: string | null;
};

const lessons = [[ROOT.lessons], [ROOT.lessonSeries], [ROOT.termProposals], [ROOT.liveSessions]] as const;
const inbox = [[ROOT.notifications], [ROOT.inbox]] as const;

const REFRESHES: [types: string[], keys: readonly RootKey[]][] = [
  [['lessons', 'term_proposals', 'lesson_started'], lessons],
  [['enrollments', 'withdrawal_request', 'notification.created', 'notification.read'], inbox],
  [['invoice.issued', 'payment.confirmed'], inbox],
  [['credits.alert'], [[ROOT.aiCredits], ...inbox]],
  [['account.blocked', 'account.unblocked'], [[ROOT.studentRequestEligibility]]],
  [['message.sent', 'conversation.read', 'pins.changed', 'conversation.changed'], [[ROOT.conversations]]],
  [['ai.artifact.published'], [[ROOT.aiArtifacts]]],
  [['practice.reminder_due', 'report.reminder_due', 'submission.graded', 'submission.returned'], [[ROOT.practice]]],
  [['submissions.pending_review', 'submissions.ai_suggestion', 'reports.queue'], [[ROOT.review]]],
  [['course.progress_changed'], [[ROOT.practice], [ROOT.curriculum]]],
];

/** Refreshed when events may have been missed. What stands in no list here is covered by its own polling. */
export const GAP_KEYS: readonly RootKey[] = [
  ...lessons,
  ...inbox,
  [ROOT.conversations],
  [ROOT.aiArtifacts],
  [ROOT.practice],
  [ROOT.review],
];

/** The effect of an event, or null for one that this app does not know. */
export function effectOf(type: string, payload: unknown): EventEffect | null {
  if (type === 'tenant_status') return { keys: [], refreshSession: true };
  if (type === 'coverage') {
    const { courseId } = (payload ?? {}) as { courseId?: unknown };
    return { keys: [], coverageCourseId: typeof courseId === 'string' ? courseId : null };
  }
  const keys = REFRESHES.find(([types]) => types.includes(type))?.[1];
  return keys ? { keys } : null;
}

const BURST_MS = 300;

/**
 * Refreshes what an event concerns, at once. Events come in bursts, above all those that were missed without a
 * connection: each would call off the reads that the one before has begun. All that follow within the window share one
 * more refresh at its end.
 */
export function createRefresher(cache: QueryClient) {
  /** Whether something has come since the last refresh. */
  const windows = new Map<RootKey[0], boolean>();

  const refresh = (root: RootKey[0]) => {
    readJointly(root, () => void cache.invalidateQueries({ queryKey: [root] }));
    windows.set(root, false);
    setTimeout(() => {
      const isStale = windows.get(root);
      windows.delete(root);
      if (isStale) refresh(root);
    }, BURST_MS);
  };

  return (keys: readonly RootKey[]) => {
    for (const [root] of keys) {
      if (windows.has(root)) windows.set(root, true);
      else refresh(root);
    }
  };
}
