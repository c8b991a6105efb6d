/** What the service says of a failure. Fields beyond the known ones stay in it. */
export type ProblemDetails = {
  type: string;
  title: string;
  status: number;
  detail?: string;
  trace_id?: string;
  code?: string;
  [field: string]: unknown;
};

const ProblemType = {
  network: 'urn:pelvan:error:network',
  upgradeRequired: 'urn:pelvan:error:upgrade_required',
  tenantAmbiguous: 'urn:pelvan:error:tenant_ambiguous',
  unknown: 'about:blank',
} as const;

export const STORAGE_LIMIT_CODE = 'storage_limit_exceeded';
export const TRANSCRIPT_EXPIRED_CODE = 'transcript_expired';

/** A failed call as the transport sees it. Features meet it as an `ApiError`. */
export class ApiProblem extends Error {
  override readonly name = 'ApiProblem';
  readonly problem: ProblemDetails;

  constructor(problem: ProblemDetails) {
    super(problem.detail ?? problem.title);
    this.problem = problem;
  }

  get status() {
    return this.problem.status;
  }
  get type() {
    return this.problem.type;
  }
  get traceId() {
    return this.problem.trace_id;
  }
  is(code: string) {
    return this.type === code || this.type.endsWith(`:${code}`) || this.type.endsWith(`/${code}`);
  }
}

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The one error that features catch. A status of 0 means that no reply came. */
export class ApiError extends Error {
  override readonly name = 'ApiError';
  readonly status: number;
  readonly body: unknown;
  readonly code?: string;
  readonly limit?: number;
  readonly used?: number;

  constructor(message: string, status: number, body: unknown = null) {
    super(message);
    this.status = status;
    this.body = body;
    if (!isRecord(body)) return;
    if (typeof body.code === 'string') this.code = body.code;
    if (typeof body.limit === 'number') this.limit = body.limit;
    if (typeof body.used === 'number') this.used = body.used;
  }

  isStorageLimitExceeded() {
    return this.status === 402 && this.code?.toLowerCase() === STORAGE_LIMIT_CODE;
  }
  isPayloadTooLarge() {
    return this.status === 413;
  }
}

/** The status of the reply; 0 when none came. */
export const statusOf = (failure: unknown) => (failure instanceof ApiError ? failure.status : 0);

/**
 * A failure of the device's own sending, before it became an `ApiError`. Changes of the schedule are read more widely:
 * scheduling/writing/failures.ts has its own, to which a lost reply counts in any form.
 */
export function isNetworkError(failure: unknown): boolean {
  if (!(failure instanceof Error) || failure instanceof ApiError) return false;
  if (failure.name === 'AbortError' || failure.name === 'TimeoutError') return true;
  return (
    failure.name === 'TypeError' && /network|fetch|load failed|internet|offline|timed? ?out/i.test(failure.message)
  );
}

/** The most common failure on a phone. */
export const hadNoReply = (failure: unknown) =>
  failure instanceof ApiError ? failure.status === 0 : isNetworkError(failure);

/** A clear no. After any other failure nobody knows whether a write was stored. */
export const refusedByServer = (failure: unknown) => statusOf(failure) >= 400 && statusOf(failure) < 500;

const GONE_ON = [404, 409, 410];

/** The write may be stored, or somebody else was faster: what the screen shows is to be read again. */
export const leavesDoubt = (failure: unknown) => !refusedByServer(failure) || GONE_ON.includes(statusOf(failure));

/** What the service wrote of a refusal: a sentence, a code or nothing. */
export const detailOf = ({ body }: ApiError) =>
  isRecord(body) && typeof body.detail === 'string' ? body.detail.trim() : '';

const CODE = /^[a-z][a-z0-9_]+$/;
export const isCode = (value: unknown): value is string => typeof value === 'string' && CODE.test(value);

const TYPE_PREFIX = 'urn:pelvan:error:';

type CodePlace = 'type' | 'detail' | 'code';

/**
 * The code by which the service names a refusal. Some of its endpoints put it into the detail, some into the type:
 * where several could be meant, one that is `known` wins, then the first of these `places`.
 */
export function problemCode(
  failure: unknown,
  known?: { has: (code: string) => boolean },
  places: readonly CodePlace[] = ['detail', 'code', 'type'],
): string | null {
  if (!(failure instanceof ApiError) || !isRecord(failure.body)) return null;
  const { detail, code, type } = failure.body;
  const isOurs = typeof type === 'string' && type.startsWith(TYPE_PREFIX);
  const named = { detail, code, type: isOurs && type.slice(TYPE_PREFIX.length) };
  const codes = places.map((place) => named[place]).filter(isCode);
  return codes.find((one) => known?.has(one)) ?? codes[0] ?? null;
}

export const isApiProblem = (value: unknown): value is ApiProblem => value instanceof ApiProblem;

/** The text of anything that was thrown. */
export const messageOf = (failure: unknown) => (failure instanceof Error ? failure.message : String(failure));

export async function problemFromResponse(response: Response): Promise<ApiProblem> {
  if (response.headers.get('content-type')?.includes('json')) {
    const body: unknown = await response
      .clone()
      .json()
      .catch(() => null);
    if (isRecord(body) && typeof body.type === 'string' && typeof body.title === 'string') {
      const status = typeof body.status === 'number' ? body.status : response.status;
      return new ApiProblem({ ...body, status } as ProblemDetails);
    }
  }
  return new ApiProblem({
    type: response.status === 426 ? ProblemType.upgradeRequired : ProblemType.unknown,
    title: response.statusText || `HTTP ${response.status}`,
    status: response.status,
  });
}

export const networkProblem = (failure: unknown) =>
  new ApiProblem({ type: ProblemType.network, title: 'Network error', status: 0, detail: messageOf(failure) });

export function parseBody(text: string | null | undefined): unknown {
  if (!text) return null;
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

/** For reads to which "there is none" is a reply like any other, not a failure. */
export async function nullOn404<T>(read: Promise<T>): Promise<T | null> {
  try {
    return await read;
  } catch (failure) {
    if (statusOf(failure) === 404) return null;
    throw failure;
  }
}
