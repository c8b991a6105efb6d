import { useRef, type RefObject } from 'react';
import type { LongListRef } from '../../ui';

const SETTLED_MS = 500;

/**
 * Keeps the newest message in view while a thread opens. Rows get their true heights one after the other, which moves
 * the foot away; the list itself follows for a tenth of a second only, too short for a slow phone.
 */
export function useStartAtFoot<Row>(list: RefObject<LongListRef<Row> | null>) {
  const isSettled = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const settle = () => {
    isSettled.current = true;
  };
  return {
    onScrollBeginDrag: settle,
    onContentSizeChange: () => {
      if (isSettled.current) return;
      list.current?.scrollToEnd({ animated: false });
      clearTimeout(timer.current);
      timer.current = setTimeout(settle, SETTLED_MS);
    },
  };
}
