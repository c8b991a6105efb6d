import type { agentTranscriptionState, RoomAiMode } from './mode';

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

/** What everyone in the room can see about the transcription at any time. */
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
