import { appClient, call } from '#/api/client';
import type { Sent } from '#/api/requests/http';
import type { CodeExam, MyTestState, PracticeTest, TestAttempt } from './types';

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
  ...test,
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
  (await call<SentTest[]>(appClient().GET('/practice/tests', { params: { query: { courseId } } }))).map(toTest);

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
  return tree.exams ?? [];
}
