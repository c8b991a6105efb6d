import { queryOptions } from '@tanstack/react-query';
import { appClient, call, idem } from '#/api/client';
import { ROOT } from '#/api/keys';
import { type Reply, type Sent, withDefaults } from '#/api/requests/http';
import { useKeyedMutation } from '#/api/send-once';
import { toFragmentBody } from '#/content/screens/read';
import type {
  ItemResponse,
  AnswerResult,
  InteractiveContent,
  PracticeSession,
  QuizSummary,
  SessionItem,
  SessionSummary,
  StartRequest,
} from './types';

type SentScore<T> = Omit<T, 'scorePct'> & { scorePercent: number };
/** What a session without points, or without a mistake, may do without. */
type Gains = Pick<SessionSummary, 'points' | 'streak' | 'dailyGoal' | 'mastery' | 'mistakes'>;
export type SentSummary = Omit<SessionSummary, 'test' | 'quiz' | 'interactive' | keyof Gains> &
  Partial<Gains> & {
    test?: SentScore<NonNullable<SessionSummary['test']>>;
    quiz?: SentScore<QuizSummary>;
    interactive?: Sent<NonNullable<SessionSummary['interactive']>>;
  };

const NO_GAINS: Gains = {
  points: 0,
  streak: { days: 0, extendedToday: false },
  dailyGoal: { goal: 1, done: 0 },
  mastery: [],
  mistakes: [],
};

const toScore = <T extends { scorePercent: number }>({ scorePercent, ...score }: T) => ({
  ...score,
  scorePct: scorePercent,
});

/**
 * How far the school's clock is ahead, as if it had replied halfway between sending and receiving. Nobody knows how long
 * each way took, and it tells whole seconds: what was `known` before stays unless the reply speaks against it.
 */
function clockOffset(sentAt: number, receivedAt: number, response: Response, known?: number): number {
  const serverTime = Date.parse(response.headers.get('date') ?? '');
  if (Number.isNaN(serverTime)) return known ?? 0;
  const offset = serverTime - (sentAt + receivedAt) / 2;
  const doubt = (receivedAt - sentAt) / 2 + 1000;
  return known !== undefined && Math.abs(offset - known) <= doubt ? known : offset;
}

const toItem = (sent: SessionItem): SessionItem => ({
  ...withDefaults(sent, { prompt: '', view: {} }),
  answer: sent.answer && withDefaults(sent.answer, { explanation: '' }),
});

const toSession = (sent: PracticeSession): PracticeSession => ({
  ...sent,
  items: (sent.items ?? []).map(toItem),
  interactive: sent.interactive && withDefaults(sent.interactive, { fragments: [] }),
});

async function withClock(send: () => Promise<Reply>, known?: number): Promise<PracticeSession> {
  const sentAt = Date.now();
  let clockOffsetMs = 0;
  const sent = await call<PracticeSession>(send(), (response) => {
    clockOffsetMs = clockOffset(sentAt, Date.now(), response, known);
  });
  return { ...toSession(sent), clockOffsetMs };
}

/** Asked for again after a lost reply, a session carries the key of the first try: a test may be begun only once. */
export const startSession = (request: StartRequest, key?: string) =>
  withClock(() => appClient().POST('/practice/sessions', { params: { header: idem(key) }, body: request }));

/** `clockOffsetMs` is what an earlier reply has told. */
export const getSession = (sessionId: string, clockOffsetMs?: number) =>
  withClock(
    () => appClient().GET('/practice/sessions/{sessionId}', { params: { path: { sessionId } } }),
    clockOffsetMs,
  );

/** Sent again after a lost reply, a response carries the key of its first sending. */
export async function answerItem(sessionId: string, { position, response, timeMs }: ItemResponse, key?: string) {
  const result = await call<AnswerResult>(
    appClient().POST('/practice/sessions/{sessionId}/answers', {
      params: { path: { sessionId }, header: idem(key) },
      body: { position, answer: response, timeMs },
    }),
  );
  const { appended, optionRationales = {} } = result;
  return {
    ...withDefaults(result, { explanation: '' }),
    appended: appended && toItem(appended),
    optionRationales: Object.fromEntries(Object.entries(optionRationales).filter(([, text]) => text)),
  };
}

export async function finishSession(sessionId: string): Promise<SessionSummary> {
  const { test, quiz, interactive, ...summary } = await call<SentSummary>(
    appClient().POST('/practice/sessions/{sessionId}/finish', { params: { path: { sessionId } } }),
  );
  return {
    ...withDefaults(summary, NO_GAINS),
    test: test ? toScore(test) : null,
    quiz: quiz ? toScore(quiz) : null,
    interactive: interactive ? { ...interactive, weakestDueAt: interactive.weakestDueAt ?? null } : null,
  };
}

export const reportScreensDone = async (sessionId: string, fragmentId: string) =>
  toSession(
    await call<PracticeSession>(
      appClient().POST('/practice/sessions/{sessionId}/progress', {
        params: { path: { sessionId } },
        body: { step: 'SCREENS_DONE', fragmentId },
      }),
    ),
  );

export const requestHint = (sessionId: string, position: number) =>
  call<{ hint: string }>(
    appClient().POST('/practice/sessions/{sessionId}/items/{position}/hint', {
      params: { path: { sessionId, position: String(position) } },
    }),
  );

export async function getInteractiveLesson(courseId: string, lessonId: string): Promise<InteractiveContent> {
  const { fragments = [] } = await call<Partial<InteractiveContent>>(
    appClient().GET('/courses/{courseId}/lessons/{lessonId}/interactive', {
      params: { path: { courseId, lessonId } },
    }),
  );
  return {
    fragments: fragments.map((fragment) => ({
      ...withDefaults(fragment, { title: '' }),
      body: toFragmentBody(fragment.body),
    })),
  };
}

/** The parts of an interactive lesson: played one by one, or read as one note. */
export const interactiveContentQuery = (courseId: string | null | undefined, lessonId: string) =>
  queryOptions({
    queryKey: [ROOT.interactiveContent, courseId, lessonId],
    queryFn: () => getInteractiveLesson(courseId ?? '', lessonId),
    enabled: Boolean(courseId),
  });

type Flag = { questionId: string; comment?: string };

export const flagQuestion = ({ questionId, comment }: Flag, key?: string) =>
  call(
    appClient().POST('/questions/{questionId}/flag', {
      params: { path: { questionId }, header: idem(key) },
      body: { reason: comment?.trim() || 'OTHER' },
    }),
  );

export const useFlagQuestion = () => useKeyedMutation(flagQuestion, { done: () => {} });
