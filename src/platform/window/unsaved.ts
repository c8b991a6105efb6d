// The one place that knows what would be lost with the forms that are open. Whatever leads away from them asks here.

import { useEffect, useEffectEvent } from 'react';
import { confirm } from '../dialogs';
import { askBeforeUnload } from './before-unload';

/** What a form can hold: something typed, files and recordings, or more than a single tapped choice. */
export type Unsaved = 'text' | 'files' | 'choice';

type Form = { holds: readonly Unsaved[]; close: () => void };

const forms = new Set<Form>();
/** How long a form may take to close. */
const CLOSING_MS = 300;
let onEmpty = () => {};

const heldByForms = () => new Set([...forms].flatMap(({ holds }) => holds));

/** Whether something would be lost with the forms that are open. */
export const hasUnsavedInput = () => forms.size > 0;

const lossOf = (holds: ReadonlySet<Unsaved>) => {
  if (holds.has('choice')) return 'Zmiany nie zostaną zapisane.';
  if (!holds.has('files')) return 'Wpisana treść nie zostanie zapisana.';
  return holds.has('text')
    ? 'Wpisana treść i dodane pliki nie zostaną zapisane.'
    : 'Dodane pliki nie zostaną zapisane.';
};

/** Asks before a form is closed, and names only what would go with it. */
export const mayDiscard = (holds: Iterable<Unsaved>): Promise<boolean> =>
  confirm({
    title: 'Odrzucić zmiany?',
    message: lossOf(new Set(holds)),
    confirm: 'Odrzuć',
    cancel: 'Zostań',
    destructive: true,
  });

/**
 * For what leads away by itself, such as a notification: asks if anything would be lost, and closes the forms that hold
 * it. Without them it is a yes.
 */
export async function mayLeave(): Promise<boolean> {
  if (!hasUnsavedInput()) return true;
  if (!(await mayDiscard(heldByForms()))) return false;
  // A form that is still there when the way goes on would ask again.
  const areClosed = new Promise<void>((resolve) => {
    onEmpty = resolve;
    setTimeout(resolve, CLOSING_MS);
  });
  forms.forEach(({ close }) => close());
  await areClosed;
  return true;
}

/** Tells of a form that holds something saved nowhere. `close` throws it away, once the person has agreed. */
export function useUnsavedInput(holds: readonly Unsaved[], close: () => void) {
  const discard = useEffectEvent(close);
  const held = holds.join();
  useEffect(() => {
    if (!held) return;
    const form: Form = { holds: held.split(',') as Unsaved[], close: () => discard() };
    forms.add(form);
    const letGo = askBeforeUnload();
    return () => {
      forms.delete(form);
      letGo();
      if (forms.size === 0) onEmpty();
    };
  }, [held]);
}
