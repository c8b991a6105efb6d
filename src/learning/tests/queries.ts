import { useQueries, useQuery, type Query, type UseQueryResult } from '@tanstack/react-query';
import { appClient, call, callList } from '#/api/client';
import { ROOT } from '#/api/keys';
import { hasFailed, readState, untilRefreshed } from '#/api/read';
import { type Sent, withDefaults } from '#/api/requests/http';
import { schoolTime } from '#/api/school-time';
import { MAX_TIMER_MS } from '#/platform/clock';
import type { MyTestState, PracticeTest, CodeExam, TestAttempt } from './types';

export type SentTest = Sent<Omit<PracticeTest, 'closed'>> & { open?: boolean };
type SentAttempt = Sent<Omit<TestAttempt, 'scorePct' | 'total'>> & {
  scorePercent?: number | null;
  questions: number;
};
export type SentTestState = Pick<MyTestState, 'testId' | 'attempts' | 'maxAttempts' | 'canStart'> & {
  best?: SentAttempt | null;
  refusal?: string | null;
  openSessionId?: string | null;
};

const toTest = ({ open, ...test }: SentTest): PracticeTest => ({
  ...withDefaults(test, { sourceLessonIds: [] }),
  timeLimitMinutes: test.timeLimitMinutes ?? null,
  opensAt: test.opensAt ?? null,
  closesAt: test.closesAt ?? null,
  closed: test.status === 'CLOSED' || !open,
});

const toAttempt = ({ scorePercent, questions, ...attempt }: SentAttempt): TestAttempt => ({
  ...attempt,
  scorePct: scorePercent ?? null,
  total: questions,
  finishedAt: attempt.finishedAt ?? null,
});

export const listTests = async (courseId: string): Promise<PracticeTest[]> =>
  (await callList<SentTest>(appClient().GET('/practice/tests', { params: { query: { courseId } } }))).map(toTest);

export async function getMyTest(testId: string): Promise<MyTestState> {
  const { best, refusal, openSessionId, ...state } = await call<SentTestState>(
    appClient().GET('/practice/tests/{testId}/my', { params: { path: { testId } } }),
  );
  return {
    ...state,
    best: best ? toAttempt(best) : null,
    reason: refusal ?? null,
    inProgressSessionId: openSessionId ?? null,
  };
}

export async function getCodeExams(courseId: string): Promise<CodeExam[]> {
  const tree = await call<{ exams?: CodeExam[] }>(
    appClient().GET('/code-tasks/courses/{courseId}/tree', { params: { path: { courseId } } }),
  );
  return (tree.exams ?? []).map((exam) => withDefaults(exam, { title: '' }));
}

/** How the student stands in each test. */
export const MY_TESTS_KEY = [ROOT.practice, 'tests', 'my'] as const;

/** A test with the student's own state, which loads by itself. */
export type TestItem = {
  test: PracticeTest;
  my: MyTestState | null;
  /** The state could not be loaded. */
  failed: boolean;
  retry: () => void;
};

/** The wait until a test that is still ahead has opened. */
function untilOpen({ opensAt }: PracticeTest) {
  const left = Date.parse(opensAt ?? '') + 1000 - schoolTime();
  return left > 0 && Math.min(left, MAX_TIMER_MS);
}

/**
 * Whether it has opened since it was read, perhaps while another app was in front. How long ago each was is told by its
 * own clock, the school's or the phone's.
 */
function hasOpenedSince({ opensAt }: PracticeTest, readAt: number) {
  const openFor = schoolTime() - Date.parse(opensAt ?? '');
  return openFor > 0 && openFor < Date.now() - readAt;
}

const NONE: PracticeTest[] = [];
const published = (tests: PracticeTest[]) => tests.filter(({ status }) => status !== 'DRAFT');

// What comes out of here is the same for as long as nothing in it has changed, whatever is being read again.
const shownOf = (states: UseQueryResult<MyTestState>[]) =>
  states.map((state) => ({ my: state.data ?? null, failed: hasFailed(state), refetch: state.refetch }));

export function useMyTests(courseId: string | null | undefined, enabled = true) {
  const list = useQuery({
    queryKey: [ROOT.practice, 'tests', courseId],
    queryFn: () => listTests(courseId ?? ''),
    select: published,
    staleTime: 60_000,
    enabled: enabled && Boolean(courseId),
  });
  const tests = list.data ?? NONE;
  const states = useQueries({
    queries: tests.map((test) => ({
      queryKey: [...MY_TESTS_KEY, test.id],
      queryFn: () => getMyTest(test.id),
      staleTime: ({ state }: Query<MyTestState>) => (hasOpenedSince(test, state.dataUpdatedAt) ? 0 : 30_000),
      refetchInterval: (query: Query<MyTestState>) => untilRefreshed(query) || untilOpen(test),
    })),
    combine: shownOf,
  });
  const items = tests.map((test, index): TestItem => {
    const { my = null, failed = false, refetch } = states[index] ?? {};
    return { test, my, failed, retry: () => void refetch?.() };
  });
  const read = readState(list);
  return {
    items,
    ...read,
    /** Nobody knows yet whether one of them is running. */
    isUnsure: read.isLoading || items.some(({ my, failed }) => !my && !failed),
    /** Reads again what has failed: the list, or how the student stands in some tests. */
    retry: () => {
      if (read.isError) void read.refetch();
      for (const { failed, retry } of items) if (failed) retry();
    },
  };
}

/** A school without code tasks refuses; that shows at once, without a second try. */
export const useCodeExams = (courseId: string | null | undefined) =>
  useQuery({
    queryKey: [ROOT.codeExams, courseId],
    queryFn: () => getCodeExams(courseId ?? ''),
    staleTime: 30_000,
    retry: false,
    enabled: Boolean(courseId),
  });
