// The way every call takes to the school: headers, time limit, one renewal of an expired token, one resend.

import { appVersion } from '#/platform/build-config';
import { uuid } from '#/platform/uuid';
import { ApiError, isApiProblem, type ProblemDetails } from './problems';
import {
  API_PREFIX,
  createHttpClient,
  TENANT_HEADER,
  type HttpClient,
  type HttpClientOptions,
  type HttpRequest,
  type Reply,
  type Send,
} from './requests/http';
import type { Page } from './requests/pages';
import { withTimeLimit } from './requests/time-limit';
import { traced } from './requests/trace';
import { currentStay, inStay } from './stay';

/** Where calls find the session. Read at each request, so a new token or school counts at once. */
type ApiProvider = {
  token: () => string | null;
  baseUrl: () => string;
  tenantSub: () => string | null;
  refresh: (staleToken?: string | null) => Promise<string | null>;
};

const ATTEMPT_LIMIT_MS = 20_000;
const IDEMPOTENCY_HEADER = 'Idempotency-Key';

let provider: ApiProvider = {
  token: () => null,
  baseUrl: () => '',
  tenantSub: () => null,
  refresh: async () => null,
};

export const configureApi = (next: ApiProvider) => {
  provider = next;
};

export const accessToken = () => provider.token();
export const refreshAccessToken = (staleToken?: string | null) => provider.refresh(staleToken);
export const newIdempotencyKey = (): string => uuid();
export const idem = (key: string = newIdempotencyKey()) => ({ [IDEMPOTENCY_HEADER]: key });

export const apiBaseUrl = () => provider.baseUrl();
const restBase = () => apiBaseUrl().replace(/\/$/, '') + API_PREFIX;
export const apiUrl = (path: string) => (path.startsWith('http') ? path : restBase() + path);

/** For requests that do not go through the REST client: uploads, downloads, images. */
export function authHeaders(token: string | null = provider.token()): Record<string, string> {
  const sub = provider.tenantSub();
  return { ...(sub && { [TENANT_HEADER]: sub }), ...(token && { Authorization: `Bearer ${token}` }) };
}

/** One send with its time limit. What comes back holds the whole body, so that no one waits for it without a limit. */
const attempt = (url: string, request: HttpRequest): Promise<Response> =>
  withTimeLimit(
    ATTEMPT_LIMIT_MS,
    async (signal) => {
      const response = await fetch(url, { ...request, signal });
      const body = await response.text();
      const { status, statusText, headers } = response;
      return new Response(body || null, { status, statusText, headers });
    },
    request.signal,
  );

const tracedFetch: Send = (url, request) => {
  const { method, headers } = request;
  if (method !== 'GET' && !headers.has(IDEMPOTENCY_HEADER)) headers.set(IDEMPOTENCY_HEADER, newIdempotencyKey());
  return traced(method, url, async () => {
    const token = provider.token();
    const response = await attempt(url, request);
    const renewed = response.status === 401 && token && (await provider.refresh(token));
    if (!renewed) return response;
    headers.set('Authorization', `Bearer ${renewed}`);
    return attempt(url, request);
  });
};

export const createAppClient = (options: HttpClientOptions) => createHttpClient(options);

const clientFor = (baseUrl: string, getTenant: () => string | null, send: Send) =>
  createAppClient({
    baseUrl,
    clientId: `mobile/${appVersion ?? '0.0.0'}`,
    getToken: () => provider.token(),
    getTenant,
    fetch: send,
  });

let slot: { baseUrl: string; stay: AbortSignal; client: HttpClient } | undefined;

/** The REST client of the selected school, for as long as the person is there. Always hand its calls to `call`. */
export function appClient(): HttpClient {
  const baseUrl = restBase();
  const stay = currentStay();
  if (slot?.baseUrl !== baseUrl || slot.stay !== stay) {
    const send: Send = (url, request) =>
      inStay(stay, (signal) => tracedFetch(url, { ...request, signal }), request.signal);
    slot = { baseUrl, stay, client: clientFor(baseUrl, () => provider.tenantSub(), send) };
  }
  return slot.client;
}

/**
 * A client that speaks to one named school, whichever is selected; null sends no school at all. For the session itself,
 * which speaks to schools that the person is not in yet, or no longer.
 */
export const tenantClient = (sub: string | null): HttpClient => clientFor(restBase(), () => sub, tracedFetch);

/** Waits for a REST call and gives its body. Whatever the service refuses arrives as an `ApiError`. */
export async function call<T = unknown>(
  pending: Promise<Reply>,
  onResponse?: (response: Response) => void,
): Promise<T> {
  try {
    const { data, response } = await pending;
    onResponse?.(response);
    return data as T;
  } catch (failure) {
    if (!isApiProblem(failure)) throw failure;
    throw new ApiError(failure.message, failure.status, withCode(failure.problem));
  }
}

/**
 * One page of a list, which services send whole or as `items`. An empty one may be null or missing; a reply that says
 * nothing at all is none.
 */
export async function callPage<T>(pending: Promise<Reply>): Promise<Page<T>> {
  const reply = await call<T[] | Partial<Page<T>> | null>(pending);
  if (reply === null) return { items: [] };
  return Array.isArray(reply) ? { items: reply } : { nextCursor: reply.nextCursor, items: reply.items ?? [] };
}

/** A list that comes at once, or its first page. */
export const callList = async <T>(pending: Promise<Reply>): Promise<T[]> => (await callPage<T>(pending)).items;

const withCode = (problem: ProblemDetails): ProblemDetails => ({
  ...problem,
  code: typeof problem.code === 'string' ? problem.code : problem.type.slice(problem.type.lastIndexOf(':') + 1),
});
