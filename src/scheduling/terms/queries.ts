import { useState } from 'react';
import { readState } from '#/api/read';
import { addDays } from '#/ui/dates';
import { useFreeWindowTerms } from '../availability/queries';
import { termsWithout } from './rules';

type Wanted = {
  instructorId: string;
  /** The length of every term. */
  minutes: number;
  /** How far ahead to look. */
  days: number;
  /** The start of the term to be replaced, which is not offered. */
  replaced?: string | null;
};

/** The free terms of a teacher, counted from the moment the form opened. */
export function useFreeTerms({ instructorId, minutes, days, replaced }: Wanted, enabled: boolean) {
  const [opened] = useState(() => new Date());
  const query = {
    instructorId,
    durationMinutes: minutes,
    from: opened.toISOString(),
    to: addDays(opened, days).toISOString(),
  };
  const free = useFreeWindowTerms(query, enabled);
  const state = readState(free);
  const terms = termsWithout(free.data?.starts ?? [], replaced);
  return {
    ...state,
    opened,
    terms,
    recommended: free.data?.recommended ?? [],
    isEmpty: !state.isLoading && !state.isError && terms.length === 0,
  };
}
