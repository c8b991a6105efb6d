// The one place that knows what would be lost with the forms that are open. Whatever leads away from them asks here.

import { useNavigation, useRoute } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { confirm } from '../dialogs';
import { askBeforeUnload } from './before-unload';

/** What a form can hold: something typed, files and recordings, or more than a single tapped choice. */
export type Unsaved = 'text' | 'files' | 'choice';

/** Where a form is, for whoever leads somewhere else. */
export type FormPlace = {
  /** The screens around it, from the outermost in, such as "(tabs)", "work" and "[id]"; none around what lies over all. */
  path: readonly string[];
  /** It covers the screen that the person sees. */
  isOnTop: boolean;
};

type Form = { holds: readonly Unsaved[]; place: () => FormPlace; close: () => void };

const forms = new Set<Form>();
/** How long a form may take to close, and how often that is looked at. */
const CLOSING_MS = 300;
const LOOK_MS = 20;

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
export const confirmDiscard = (holds: Iterable<Unsaved>): Promise<boolean> =>
  confirm({
    title: 'Odrzucić zmiany?',
    message: lossOf(new Set(holds)),
    confirm: 'Odrzuć',
    cancel: 'Zostań',
    destructive: true,
  });

/**
 * For what leads away by itself, such as a notification: asks about the forms that go with it, and closes them. Without
 * any it is a yes.
 */
export async function mayLeave(isLeft: (place: FormPlace) => boolean): Promise<boolean> {
  const left = [...forms].filter(({ place }) => isLeft(place()));
  if (left.length === 0) return true;
  if (!(await confirmDiscard(left.flatMap(({ holds }) => holds)))) return false;
  left.forEach(({ close }) => close());
  // A form that is still there when the way goes on would ask again.
  const latest = Date.now() + CLOSING_MS;
  while (left.some((form) => forms.has(form)) && Date.now() < latest)
    await new Promise((resolve) => setTimeout(resolve, LOOK_MS));
  return true;
}

type Navigation = {
  isFocused: () => boolean;
  getParent: () => Navigation | undefined;
  getState: () => { key: string; routes: { name: string; state?: { key?: string } }[] };
};

function pathTo(navigation: Navigation, name: string): string[] {
  const outer = navigation.getParent();
  if (!outer) return [];
  const { key } = navigation.getState();
  const around = outer.getState().routes.find(({ state }) => state?.key === key);
  return [...pathTo(outer, around?.name ?? ''), name];
}

/** Tells of a form that holds something saved nowhere. `close` throws it away, once the person has agreed. */
export function useUnsavedInput(holds: readonly Unsaved[], close: () => void, isSheet = false) {
  const navigation = useNavigation<Navigation>();
  const { name } = useRoute();
  const place = useEffectEvent(() => ({
    path: pathTo(navigation, name),
    isOnTop: isSheet && navigation.isFocused(),
  }));
  const discard = useEffectEvent(close);
  const held = holds.join();
  useEffect(() => {
    if (!held) return;
    const form: Form = { holds: held.split(',') as Unsaved[], place: () => place(), close: () => discard() };
    forms.add(form);
    const letGo = askBeforeUnload();
    return () => {
      forms.delete(form);
      letGo();
    };
  }, [held]);
}
