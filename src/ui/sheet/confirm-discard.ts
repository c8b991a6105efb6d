import { isSaving } from '#/api/write';
import { confirm } from '#/platform/dialogs';

/** Asks before typed input is lost. */
export function confirmDiscard(onDiscard?: () => void, onStay?: () => void) {
  void confirm({
    title: 'Odrzucić zmiany?',
    message: isSaving()
      ? 'Trwa zapisywanie. Zmiany mogły już zostać zapisane.'
      : 'Wpisana treść i dodane pliki nie zostaną zapisane.',
    confirm: 'Odrzuć',
    cancel: 'Zostań',
    destructive: true,
  }).then((discard) => (discard ? onDiscard : onStay)?.());
}
