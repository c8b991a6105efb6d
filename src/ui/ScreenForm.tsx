import type { ReactNode } from 'react';
import { useUnsavedInput } from '#/platform/window/unsaved';
import { FormContext, useFormScope } from './form';

type ScreenFormProps = {
  /** Throws away what was typed, once the person has agreed to leave. Nothing is typed into a list of ticks. */
  onDiscard?: () => void;
  children: ReactNode;
};

/** A form on a screen, as a sheet is one by itself: what is being sent can't be changed, and leaving the school asks. */
export function ScreenForm({ onDiscard = () => {}, children }: ScreenFormProps) {
  const { scope, isSending, holds } = useFormScope();
  useUnsavedInput(isSending ? [] : holds, onDiscard);
  return <FormContext value={scope}>{children}</FormContext>;
}
