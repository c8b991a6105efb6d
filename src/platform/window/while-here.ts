import { useEffect, useRef } from 'react';

/** Gives a signal that is aborted once the view has gone, for what it began and nobody else needs, such as a question. */
export function useWhileHere(): () => AbortSignal | undefined {
  const here = useRef<AbortController>(undefined);
  useEffect(() => {
    const controller = new AbortController();
    here.current = controller;
    return () => controller.abort();
  }, []);
  return () => here.current?.signal;
}
