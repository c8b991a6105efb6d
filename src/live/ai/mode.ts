// What the room and the people in it say about the AI that writes the lesson down.

import type { Person } from '../media/people';

export type RoomAiMode = { known: boolean; enabled: boolean; reason: string | null };

const UNKNOWN: RoomAiMode = { known: false, enabled: true, reason: null };

/** Reads the room's metadata. Where it says nothing, the AI counts as on. */
export function parseRoomAiMode(metadata?: string | null): RoomAiMode {
  if (!metadata) return UNKNOWN;
  try {
    const { ai } = JSON.parse(metadata) as { ai?: { enabled?: unknown; reason?: unknown } };
    if (typeof ai?.enabled !== 'boolean') return UNKNOWN;
    return { known: true, enabled: ai.enabled, reason: typeof ai.reason === 'string' ? ai.reason : null };
  } catch {
    return UNKNOWN;
  }
}

type Someone = Pick<Person, 'identity' | 'isAgent' | 'attributes'>;

const AGENT_STATES = ['limit', 'active'] as const;

/** "limit" once the lesson is longer than the AI may write down. */
export function agentTranscriptionState(people: readonly Someone[]): (typeof AGENT_STATES)[number] | null {
  for (const { identity, isAgent, attributes } of people) {
    if (!isAgent && !identity.startsWith('agent-')) continue;
    const state = AGENT_STATES.find((one) => one === attributes['pelvan.transcription']);
    if (state) return state;
  }
  return null;
}

/**
 * Whether the transcription is paused. Staff go by what they have set themselves, students by their teacher: anyone in
 * the room could say something else.
 */
export function isPaused(people: readonly (Someone & Pick<Person, 'isLocal'>)[], teacherId?: string | null): boolean {
  const isFirst = ({ isLocal, identity }: Pick<Person, 'isLocal' | 'identity'>) => isLocal || identity === teacherId;
  const inOrder = [...people.filter(isFirst), ...people.filter((one) => !isFirst(one))];
  const said = inOrder.map(({ attributes }) => attributes.transcription).find((one) => one === 'on' || one === 'off');
  return said === 'off';
}
