// Why a message, a file or a change of a conversation was refused, in words.

import { NETWORK_MESSAGE, RATE_LIMIT_MESSAGE } from './error-text';
import { ApiError, isNetworkError, problemCode } from './problems';

const CONVERSATION_NOT_FOUND = 'Rozmowa nie istnieje albo nie masz do niej dostępu.';

export const BODY_TOO_LONG = 'Wiadomość jest za długa (maks. 4000 znaków).';

const TEXTS = new Map([
  ['message_body_empty', 'Wiadomość jest pusta.'],
  ['message_body_too_long', BODY_TOO_LONG],
  ['title_required', 'Podaj nazwę.'],
  ['title_too_long', 'Nazwa jest za długa (maks. 120 znaków).'],
  ['audience_required', 'Wybierz, do kogo jest kanał.'],
  ['membership_rule_invalid', 'Tej grupy odbiorców nie można tu wybrać.'],
  ['membership_ref_required', 'Wybierz kurs.'],
  ['member_ids_not_allowed_for_rule', 'Przy tej grupie odbiorców nie wskazujesz osób.'],
  ['too_many_members', 'Za dużo osób w jednym kanale.'],
  ['audience_mixed', 'Nie łączysz kadry i kursantów w jednym kanale.'],
  ['member_not_student', 'Wśród wybranych jest osoba, która nie jest kursantem.'],
  ['member_not_staff', 'Wśród wybranych jest osoba spoza kadry.'],
  ['member_unknown', 'Nie znaleziono jednej z wybranych osób.'],
  ['sender_not_staff', 'Nadawcą może być tylko osoba z kadry.'],
  ['user_ids_required', 'Wybierz co najmniej jedną osobę.'],
  ['role_invalid', 'Nieprawidłowa rola w kanale.'],
  ['message_not_in_conversation', 'Ta wiadomość nie należy do tej rozmowy.'],
  ['pin_order_invalid', 'Nie udało się zmienić kolejności. Odśwież listę.'],
  ['file_required', 'Wybierz plik.'],
  ['attachment_empty', 'Plik jest pusty.'],
  ['attachment_type_not_allowed', 'Ten typ pliku nie jest obsługiwany.'],
  ['attachment_type_mismatch', 'Zawartość pliku nie pasuje do jego typu.'],
  ['attachment_corrupted', 'Plik jest uszkodzony.'],
  ['too_many_attachments', 'Możesz dołączyć maksymalnie 5 plików.'],
  ['attachment_not_found', 'Załącznik już nie istnieje. Dodaj go ponownie.'],
  ['attachment_not_owned', 'Ten załącznik dodała inna osoba.'],
  ['attachment_conversation_mismatch', 'Ten załącznik należy do innej rozmowy.'],
  ['no_tutor_assignment', 'Piszesz tylko do swoich nauczycieli.'],
  ['counterpart_not_student', 'Ta osoba nie jest kursantem.'],
  ['broadcast_recipient_cannot_post', 'W tym kanale nie możesz pisać.'],
  ['channel_create_forbidden', 'Nie możesz tworzyć kanałów.'],
  ['staff_channel_forbidden', 'Kanały kadry tworzy właściciel lub administrator.'],
  ['membership_rule_forbidden', 'Nie możesz wybrać tej grupy odbiorców.'],
  ['member_not_your_student', 'Dodajesz tylko swoich kursantów.'],
  ['course_not_taught', 'Wybierasz tylko kurs, w którym uczysz.'],
  ['conversation_edit_forbidden', 'Nie możesz zmieniać tej rozmowy.'],
  ['candidates_forbidden', 'Nie masz dostępu do listy odbiorców.'],
  ['reads_forbidden', 'Odczyty widzi tylko nadawca.'],
  ['pin_forbidden', 'Nie możesz przypinać wiadomości w tej rozmowie.'],
  ['conversation_not_found', CONVERSATION_NOT_FOUND],
  ['message_not_found', 'Wiadomość już nie istnieje.'],
  ['conversation_archived', 'Kanał jest zarchiwizowany.'],
  ['conversation_not_editable', 'Tej rozmowy nie można zmieniać.'],
  ['membership_managed_by_rule', 'Członków dobiera reguła kanału.'],
  ['cannot_remove_creator', 'Nie usuniesz twórcy kanału.'],
  ['pin_limit_reached', 'Możesz przypiąć maksymalnie 10 wiadomości.'],
  ['attachment_already_used', 'Ten załącznik jest już wysłany.'],
  ['idempotency_key_reused', 'Nie udało się wysłać pliku. Dodaj go ponownie.'],
  ['storage_limit_exceeded', 'Szkoła wykorzystała miejsce na dane.'],
  ['attachment_expired', 'Plik wygasł.'],
  ['attachment_too_large', 'Plik jest za duży.'],
  ['attachments_unavailable', 'Wysyłanie plików jest chwilowo niedostępne.'],
]);

/** The text of a refusal whose code we know. */
export const refusalText = (failure: unknown): string | undefined => TEXTS.get(problemCode(failure) ?? '');

/** Never the service's own words: they may be English. */
export function messagingErrorMessage(failure: unknown, fallback: string): string {
  const known = refusalText(failure);
  if (known) return known;
  if (!(failure instanceof ApiError)) return isNetworkError(failure) ? NETWORK_MESSAGE : fallback;
  if (failure.status === 404) return CONVERSATION_NOT_FOUND;
  return failure.status === 429 ? RATE_LIMIT_MESSAGE : fallback;
}
