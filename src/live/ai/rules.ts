// Works out from the room and the people in it whether the AI is transcribing the lesson.

import type { Person } from '../media/people';

export type RoomAiMode = { known: boolean; enabled: boolean; reason: string | null };

const UNKNOWN: RoomAiMode = { known: false, enabled: true, reason: null };

/** Reads the room's metadata. If it says nothing, the AI counts as on. */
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

/** "limit" once the lesson is longer than the AI may transcribe. */
export function agentTranscriptionState(people: readonly Someone[]): (typeof AGENT_STATES)[number] | null {
  for (const { identity, isAgent, attributes } of people) {
    if (!isAgent && !identity.startsWith('agent-')) continue;
    const state = AGENT_STATES.find((one) => one === attributes['pelvan.transcription']);
    if (state) return state;
  }
  return null;
}

/**
 * Whether the transcription is paused. Only what staff have set themselves counts, or for students what their teacher
 * has set: anyone in the room could claim something else.
 */
export function isPaused(people: readonly (Someone & Pick<Person, 'isLocal'>)[], teacherId?: string | null): boolean {
  const isFirst = ({ isLocal, identity }: Pick<Person, 'isLocal' | 'identity'>) => isLocal || identity === teacherId;
  const inOrder = [...people.filter(isFirst), ...people.filter((one) => !isFirst(one))];
  const said = inOrder.map(({ attributes }) => attributes.transcription).find((one) => one === 'on' || one === 'off');
  return said === 'off';
}

export type TranscriptionBadge = { label: string; tooltip: string; tone: 'paused' | 'off' | 'warn' | 'on' };

const AI_TOOLTIP_ON =
  'Lekcja jest transkrybowana przez AI, żeby powstało podsumowanie dla nauczyciela i notatki dla kursantów. Transkrypt widzi tylko szkoła (nauczyciel i administracja). Po przygotowaniu podsumowania transkrypt jest kasowany.';

type Situation = {
  mode: RoomAiMode;
  agent: ReturnType<typeof agentTranscriptionState>;
  paused: boolean;
  staff: boolean;
  /** Why the AI can't run, which only staff are told. */
  detail: string | null;
};

/** The label that everyone in the room can see. */
export function aiBadge({ mode, agent, paused, staff, detail }: Situation): TranscriptionBadge {
  if (mode.known && !mode.enabled) return offBadge(mode.reason, staff, detail);
  if (agent === 'limit') {
    return {
      label: 'transkrypcja zatrzymana — limit nagrania',
      tooltip:
        'Lekcja przekroczyła limit długości nagrania z AI. Dalsza część nie jest transkrybowana. Podsumowanie powstanie z nagranej części.',
      tone: 'warn',
    };
  }
  if (paused) {
    return {
      label: 'transkrypcja wstrzymana',
      tooltip: 'Prowadzący wstrzymał transkrypcję AI. Ta część lekcji nie jest transkrybowana.',
      tone: 'paused',
    };
  }
  return { label: 'Lekcja transkrybowana przez AI', tooltip: AI_TOOLTIP_ON, tone: 'on' };
}

function offBadge(reason: string | null, staff: boolean, detail: string | null): TranscriptionBadge {
  if (reason === 'PENDING') {
    return {
      label: 'AI ruszy z lekcją',
      tooltip: `Gdy lekcja wystartuje, AI zacznie ją transkrybować. ${AI_TOOLTIP_ON}`,
      tone: 'paused',
    };
  }
  if (!staff || reason !== 'UNAVAILABLE') {
    return {
      label: 'bez AI',
      tooltip:
        reason === 'DISABLED_BY_TEACHER'
          ? 'Prowadzący wyłączył AI na tej lekcji. Lekcja nie jest transkrybowana.'
          : 'Ta lekcja nie jest transkrybowana przez AI.',
      tone: 'off',
    };
  }
  if (detail === 'NO_CREDITS') {
    return {
      label: 'AI wyłączone — brak kredytów AI',
      tooltip:
        'Szkole skończyły się kredyty AI. Lekcja idzie bez transkrypcji i podsumowania. AI włączy się samo, gdy kredyty wrócą.',
      tone: 'warn',
    };
  }
  return {
    label: 'AI chwilowo wyłączone',
    tooltip: 'Nie udało się sprawdzić kredytów AI szkoły. Spróbujemy ponownie za kilka minut — AI włączy się samo.',
    tone: 'warn',
  };
}
