// What the school's assistant replies, event by event. A broken stream is taken up again where it ended. The app has no
// screen for it yet.

import { newIdempotencyKey } from '../client';
import { ApiProblem, isApiProblem, isRecord, networkProblem, parseBody, problemFromResponse } from '../problems';
import { API_PREFIX, authMiddleware, fillPath, type HttpClientOptions, type HttpRequest } from '../requests/http';
import { parseSse } from './sse';

type AssistantStreamOptions = HttpClientOptions & {
  maxResumes?: number;
  /** The wait before a resume, given how many there were. */
  resumeDelayMs?: (attempt: number) => number;
  sleep?: (ms: number) => Promise<unknown>;
};

export type AssistantEvent = {
  type: string;
  /** Rises within a turn. */
  seq: number;
  turnId?: string;
  conversationId?: string;
  [field: string]: unknown;
};

type Turn = { id: string; conversationId: string; seq: number };
type Ask = { conversationId: string; body: unknown; signal?: AbortSignal; idempotencyKey?: string };
type Resume = { turnId: string; lastEventId?: number; signal?: AbortSignal };
type Events = AsyncGenerator<AssistantEvent, void, undefined>;

/** The events that end a turn. */
const TERMINAL_EVENTS: readonly string[] = ['turn.finished', 'error'];

const isReply = (failure: unknown) => isApiProblem(failure) && failure.status !== 0;

async function* eventsOf(response: Response): Events {
  if (response.headers.get('content-type')?.includes('json')) {
    const turn = (await response.json()) as Turn;
    yield { type: 'turn.finished', seq: turn.seq, turnId: turn.id, conversationId: turn.conversationId, turn };
    return;
  }
  if (!response.body) return;
  for await (const { id, data } of parseSse(response.body)) {
    const event = parseBody(data);
    if (!isRecord(event) || typeof event.type !== 'string') continue;
    const seq = typeof event.seq !== 'number' && id ? Number(id) : event.seq;
    yield { ...event, seq } as AssistantEvent;
  }
}

export function createAssistantStream(options: AssistantStreamOptions) {
  const {
    baseUrl = API_PREFIX,
    fetch: send = (url, request) => fetch(url, request),
    maxResumes = 5,
    resumeDelayMs = (attempt) => Math.min(250 * 2 ** attempt, 4000),
    sleep = (ms) => new Promise((done) => setTimeout(done, ms)),
    onProblem,
  } = options;
  const hooks = authMiddleware(options);

  const reported = (problem: ApiProblem) => {
    onProblem?.(problem);
    return problem;
  };

  async function open(path: string, request: HttpRequest): Promise<Response> {
    request.headers.set('Accept', 'text/event-stream');
    await hooks.onRequest(request.headers);
    const response = await send(baseUrl.replace(/\/$/, '') + path, request).catch((failure: unknown) => {
      throw request.signal?.aborted ? failure : hooks.onError(failure);
    });
    if (response.ok) return response;
    const { problem } = await problemFromResponse(response);
    const retryAfter = response.status === 429 ? Number(response.headers.get('Retry-After')) : 0;
    throw reported(new ApiProblem(retryAfter > 0 ? { ...problem, retryAfter } : problem));
  }

  const reopen = (turnId: string, lastSeq: number, signal?: AbortSignal) =>
    open(fillPath('/assistant/turns/{turnId}/events', { turnId }), {
      method: 'GET',
      headers: new Headers({ 'Last-Event-ID': String(lastSeq) }),
      signal,
    });

  async function* follow(
    first: () => Promise<Response>,
    from: { turnId?: string; lastSeq: number },
    signal?: AbortSignal,
  ): Events {
    let { turnId, lastSeq } = from;
    let finished = false;

    async function* news(reply: Promise<Response>): Events {
      for await (const event of eventsOf(await reply)) {
        finished = TERMINAL_EVENTS.includes(event.type);
        if (!finished && event.seq <= lastSeq) continue;
        turnId ??= event.turnId;
        if (event.seq > lastSeq) lastSeq = event.seq;
        yield event;
        if (finished) return;
      }
    }

    try {
      yield* news(first());
    } catch (failure) {
      if (signal?.aborted || isReply(failure)) throw failure;
      if (!turnId) throw isApiProblem(failure) ? failure : reported(networkProblem(failure));
    }
    for (let resumes = 0; !finished && turnId && resumes < maxResumes; resumes++) {
      if (signal?.aborted) return;
      await sleep(resumeDelayMs(resumes));
      try {
        yield* news(reopen(turnId, lastSeq, signal));
      } catch (failure) {
        if (signal?.aborted) return;
        if (isReply(failure)) throw failure;
      }
    }
    if (finished) return;
    throw reported(
      new ApiProblem({ type: 'urn:pelvan:error:stream_interrupted', title: 'Stream interrupted', status: 0 }),
    );
  }

  return {
    /** Posts a new turn and follows the reply. */
    ask: ({ conversationId, body, signal, idempotencyKey = newIdempotencyKey() }: Ask): Events =>
      follow(
        () =>
          open(fillPath('/assistant/conversations/{conversationId}/turns', { conversationId }), {
            method: 'POST',
            headers: new Headers({ 'Content-Type': 'application/json', 'Idempotency-Key': idempotencyKey }),
            body: JSON.stringify(body),
            signal,
          }),
        { lastSeq: 0 },
        signal,
      ),
    /** Follows a turn that has begun, from the event after `lastEventId`. */
    resume: ({ turnId, lastEventId = 0, signal }: Resume): Events =>
      follow(() => reopen(turnId, lastEventId, signal), { turnId, lastSeq: lastEventId }, signal),
  };
}
