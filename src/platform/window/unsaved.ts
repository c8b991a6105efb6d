import { useEffect } from 'react';
import { askBeforeUnload } from './before-unload';

let forms = 0;

/** Whether something typed would be lost with the screens that are open. */
export const hasUnsavedInput = () => forms > 0;

/** Tells of typed input that is saved nowhere. */
export function useUnsavedInput(unsaved: boolean) {
  useEffect(() => {
    if (!unsaved) return;
    forms++;
    const letGo = askBeforeUnload();
    return () => {
      forms--;
      letGo();
    };
  }, [unsaved]);
}
