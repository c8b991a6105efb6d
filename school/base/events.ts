// Live events: what each channel said lately, and who listens.

import type { MessageFrame, ServerFrame } from '#/api/live/realtime-socket.ts';
import { newId } from './ids.ts';
import { onReset } from './state.ts';

/** A user's own channel, or a school's for its staff. */
export type Channel = `user:${string}` | `tenant:${string}`;

type EventType =
  | ('lessons' | 'term_proposals' | 'lesson_started' | 'enrollments' | 'withdrawal_request' | 'coverage')
  | ('notification.created' | 'notification.read' | 'invoice.issued' | 'payment.confirmed' | 'credits.alert')
  | ('message.sent' | 'conversation.read' | 'conversation.changed' | 'pins.changed' | 'ai.artifact.published')
  | ('practice.reminder_due' | 'report.reminder_due' | 'submission.graded' | 'submission.returned')
  | ('submissions.pending_review' | 'submissions.ai_suggestion' | 'reports.queue' | 'course.progress_changed')
  | ('account.blocked' | 'account.unblocked' | 'tenant_status');

const KEPT_EVENTS = 100;

type Listener = (frame: ServerFrame) => void;
type Log = { seq: number; events: MessageFrame[]; listeners: Set<Listener> };
const logs = new Map<string, Log>();
const versions = new Map<string, number>();
onReset(() => {
  logs.clear();
  versions.clear();
});

function logOf(channel: string): Log {
  // Numbers start at the time, so that one from before a restart is seen to be too old.
  const log = logs.get(channel) ?? { seq: Date.now(), events: [], listeners: new Set() };
  logs.set(channel, log);
  return log;
}

/** Tells everyone on these channels. `about` is the id of the object that changed, where there is one. */
export function emit(channels: Channel | Channel[], type: EventType, payload: object = {}, about?: string) {
  const version = about === undefined ? undefined : (versions.get(about) ?? 0) + 1;
  if (about !== undefined) versions.set(about, version!);
  const event_id = newId();
  for (const channel of new Set([channels].flat())) {
    const log = logOf(channel);
    const frame: MessageFrame = {
      op: 'message',
      channel,
      seq: ++log.seq,
      type,
      event_id,
      ...(about !== undefined && { aggregate_id: about, aggregate_version: version }),
      payload: { ...payload },
    };
    log.events.push(frame);
    if (log.events.length > KEPT_EVENTS) log.events.shift();
    for (const listener of log.listeners) listener(frame);
  }
}

/** Listens to a channel from now on, after what was missed since the number `since`. Returns how to stop. */
export function listen(channel: string, since: number | undefined, listener: Listener): () => void {
  const log = logOf(channel);
  const missed = log.events.filter(({ seq = 0 }) => since !== undefined && seq > since);
  const complete = since === undefined || (since <= log.seq && since + missed.length === log.seq);
  if (!complete) listener({ op: 'gap', channel });
  listener({ op: 'subscribed', channel, seq: log.seq });
  if (complete) missed.forEach(listener);
  log.listeners.add(listener);
  return () => void log.listeners.delete(listener);
}
