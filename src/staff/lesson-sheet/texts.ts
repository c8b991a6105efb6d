// What staff read once a change of a lesson is saved.

import type { NoticeText } from '#/scheduling/writing/write';
import { plural } from '#/ui/dates';
import type { NoticeInput } from '#/ui/notices';

const TOLD = 'Uczeń dostanie powiadomienie.';
const STAYS = 'Lekcja zostaje w obecnym terminie.';

export const ASKED: NoticeText = {
  title: 'Prośba wysłana',
  body: 'Uczeń wybierze nowy termin z Twoich wolnych godzin. Do tego czasu lekcja zostaje w obecnym terminie.',
};
export const MARKED: Record<'done' | 'absent', NoticeInput> = {
  done: { title: 'Lekcja zaliczona' },
  absent: { title: 'Nieobecność zapisana' },
};
export const REMOVED: NoticeInput = { title: 'Lekcja usunięta' };
export const TOPIC_SAVED: NoticeInput = { title: 'Temat zapisany' };
export const RESTORED: NoticeText = { title: 'Lekcja przywrócona', body: 'Lekcja jest znowu zaplanowana.' };
export const MARK_UNDONE: NoticeText = { title: 'Oznaczenie cofnięte', body: 'Lekcja jest znowu zaplanowana.' };

/** For a proposal of another term. */
export const CHANGE: Record<'accept' | 'reject' | 'counter' | 'withdraw', NoticeText> = {
  accept: { title: 'Zmiana terminu przyjęta', body: `${TOLD} Lekcja jest w nowym terminie.` },
  reject: { title: 'Propozycja odrzucona', body: `${TOLD} ${STAYS}` },
  counter: { title: 'Propozycja wysłana', body: `${TOLD} Do decyzji obowiązuje obecny termin.` },
  withdraw: { title: 'Propozycja wycofana', body: `${TOLD} ${STAYS}` },
};

/** For a student's request for a new lesson. */
export const BOOKING: Record<'accept' | 'reject', NoticeText> = {
  accept: { title: 'Termin potwierdzony', body: `${TOLD} Lekcja jest w kalendarzu.` },
  reject: { title: 'Prośba odrzucona', body: TOLD },
};

export const cancelledNotice = (hasStudent: boolean): NoticeText => ({
  title: 'Lekcja odwołana',
  body: hasStudent ? `${TOLD} Lekcja zostaje w historii.` : 'Lekcja zostaje w historii.',
});

export const stoppedNotice = (cancelled: number): NoticeText => ({
  title: 'Cykl zakończony',
  body:
    cancelled > 0
      ? `Odwołano ${plural(cancelled, 'lekcję', 'lekcje', 'lekcji')}. Zaliczone zostają w historii.`
      : 'Nie było już lekcji do odwołania.',
});
