import { useLayoutEffect, useRef } from 'react';
import type { AnswerWidgetProps } from '../question/types';

/**
 * The response in the making. On a slow phone several taps come before the first of them is drawn, so each builds on
 * what the one before has made, not on what is seen.
 */
export function useDraft({ response, onChange }: Pick<AnswerWidgetProps, 'response' | 'onChange'>) {
  const latest = useRef(response);
  useLayoutEffect(() => {
    latest.current = response;
  });
  return {
    now: () => latest.current,
    set: (next: AnswerWidgetProps['response']) => {
      latest.current = next;
      onChange(next);
    },
  };
}
