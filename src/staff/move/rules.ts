import type { MoveScope } from '#/scheduling/lessons/api';
import type { NoticeText } from '#/scheduling/proposals/notices';
import { fmtDayTime } from '#/ui/dates';

/** How a new term comes about: at once, for this lesson or also for the later ones, or once the student agrees. */
type MoveKind = MoveScope | 'PROPOSAL';

/** A lesson of one student can be proposed a new term; a series moves at once. */
export const moveKind = (isProposal: boolean, scope: MoveScope, hasStudent: boolean): MoveKind =>
  isProposal && hasStudent && scope === 'OCCURRENCE' ? 'PROPOSAL' : scope;

export function movedNotice(kind: MoveKind, start: Date, hasStudent: boolean): NoticeText {
  const term = fmtDayTime(start);
  if (kind === 'PROPOSAL')
    return {
      title: 'Propozycja wysłana',
      body: `Uczeń dostanie propozycję terminu ${term}. Do akceptacji lekcja zostaje w obecnym terminie.`,
    };
  if (kind === 'FOLLOWING')
    return {
      title: 'Cykl zmieniony',
      body: `Ta i następne lekcje cyklu mają nowy termin: ${term}. Zaliczone zostają.`,
    };
  const told = hasStudent ? ' Uczeń dostanie powiadomienie.' : '';
  return { title: 'Lekcja przeniesiona', body: `Nowy termin: ${term}.${told}` };
}
