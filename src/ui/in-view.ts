import { useIsFocused } from 'expo-router';
import { useEffect, useRef } from 'react';

/** For what comes late: whether the person still sees the form or screen that calls this. */
export function useInView(isOpen = true): () => boolean {
  const isFocused = useIsFocused();
  const isInView = useRef(false);
  useEffect(() => {
    isInView.current = isOpen && isFocused;
    return () => {
      isInView.current = false;
    };
  }, [isOpen, isFocused]);
  return () => isInView.current;
}
