// What a student reads after asking for another term, and before it.

import type { CreatedProposal } from './types';

export type NoticeText = { title: string; body: string };

const TOLD = 'Nauczyciel dostanie powiadomienie.';

/** `current` is the lesson's present term, as "pon 3 mar, 16:00". */
export function sentNotice(kind: string, current?: string | null): NoticeText {
  if (kind === 'pick') {
    const until = current ? ` Do tego czasu lekcja zostaje na ${current}.` : '';
    return { title: 'Termin wysłany', body: `Nauczyciel dostanie powiadomienie i potwierdzi termin.${until}` };
  }
  return { title: 'Prośba wysłana', body: `${TOLD}${untilDecision(kind, current)}` };
}

function untilDecision(kind: string, current?: string | null): string {
  if (kind === 'series') return ' Do jego decyzji cykl zostaje bez zmian.';
  if (kind !== 'reschedule') return '';
  return current
    ? ` Lekcja zostaje na ${current}, dopóki nauczyciel nie zaakceptuje.`
    : ' Do jego decyzji obowiązuje obecny termin.';
}

const OUTCOME_TEXT: Partial<Record<string, string>> = {
  APPLIED: 'Lekcja zostanie przesunięta od razu.',
  LATE_APPROVAL: 'Prośba po terminie — nauczyciel zdecyduje, bez kosztów, jeśli przyjmie.',
  APPROVAL: 'Wymaga zatwierdzenia przez nauczyciela.',
};

/** What a move would lead to, from its preview. */
export const moveOutcomeText = (outcome?: string | null) => OUTCOME_TEXT[outcome ?? ''] ?? null;

type MoveReply = Pick<CreatedProposal, 'status' | 'autoApplied' | 'lateWindowHours'>;

export function moveSentNotice(reply: MoveReply, next: string, current?: string | null): NoticeText {
  if (reply.autoApplied || reply.status === 'ACCEPTED')
    return { title: 'Lekcja przesunięta', body: `Nowy termin: ${next}. ${TOLD}` };
  if (typeof reply.lateWindowHours !== 'number') return sentNotice('reschedule', current);
  return {
    title: 'Prośba wysłana',
    body: 'Nauczyciel zdecyduje. Jeśli przyjmie, przełożenie będzie bez kosztów; jeśli odrzuci, lekcja zostaje w dotychczasowym terminie.',
  };
}
