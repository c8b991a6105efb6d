// The term of a lesson to ask for, once or weekly, and what the school says of it before it is sent.

import { useState } from 'react';
import { useFreeWindowTerms } from '#/scheduling/availability/queries';
import { clashCount, endWithTeacher, newLessonRequestBody, seriesRuleRequest } from '#/scheduling/requests/rules';
import type { SeriesEnd } from '#/scheduling/requests/types';
import { TERM_HORIZON_DAYS } from '#/scheduling/terms/rules';
import type { Term } from '#/scheduling/terms/types';
import { addDays } from '#/ui/dates';
import type { RequestChoice } from './choice';
import { useRequestPreview, useSeriesPolicy, useSeriesRule } from './queries';

export function useRequestTerm({ courseId, teacherId, minutes, isPaused }: RequestChoice, open: boolean) {
  const [opened] = useState(() => new Date());
  const [term, setTerm] = useState<Term | null>(null);
  const [isWeekly, setWeekly] = useState(false);
  const [chosen, setChosen] = useState<{ end: SeriesEnd; teacherId: string | null } | null>(null);

  const free = useFreeWindowTerms(
    teacherId !== null && !isPaused
      ? {
          instructorId: teacherId,
          durationMinutes: minutes,
          from: opened.toISOString(),
          to: addDays(opened, TERM_HORIZON_DAYS).toISOString(),
        }
      : null,
    open,
  );
  const policy = useSeriesPolicy(teacherId, open && isWeekly);
  const ofOther = policy.data ? endWithTeacher(policy.data, chosen?.end) : null;
  const end = chosen?.teacherId === teacherId ? chosen.end : ofOther;
  const rule = useSeriesRule(isWeekly && term && end ? seriesRuleRequest(term.startsAt, end) : null);
  // Looked at here, not at the press: a read draws the form anew only for what the form has looked at.
  const failed = [policy, rule].filter(({ isError }) => isError);
  const isReady = !isWeekly || Boolean(rule.data);
  const body =
    courseId && teacherId && term && isReady
      ? newLessonRequestBody({ instructorId: teacherId, courseId, ...term, rule: isWeekly ? rule.data : null })
      : null;
  const preview = useRequestPreview(open ? body : null).data;
  const limit = isWeekly ? preview?.maxOccurrences : null;
  const count = isWeekly ? (preview?.occurrenceCount ?? 0) : 0;

  return {
    free,
    term,
    setTerm,
    isWeekly,
    setWeekly,
    policy,
    end,
    setEnd: (next: SeriesEnd) => setChosen({ end: next, teacherId }),
    body,
    /** Asks again for what the request lacks. */
    prepare: () => failed.forEach((read) => void read.refetch()),
    outcome: preview?.outcome,
    count,
    limit,
    clashes: clashCount(preview),
    isOverLimit: typeof limit === 'number' && count > limit,
  };
}

export type RequestTerm = ReturnType<typeof useRequestTerm>;
