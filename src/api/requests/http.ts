// A small REST client: one operation for each method, a path template whose parameters the compiler checks.

import { ApiProblem, isApiProblem, isRecord, networkProblem, problemFromResponse } from '../problems';
import { noteSchoolTime } from '../school-time';

export const API_PREFIX = '/api/v1';
export const TENANT_HEADER = 'X-Pelvan-Tenant';
const CLIENT_HEADER = 'X-Client';

type QueryValue = string | number | boolean | null | undefined;
export type Query = Record<string, QueryValue | readonly QueryValue[]>;
export type HttpRequest = { method: string; headers: Headers; body?: string; signal?: AbortSignal };
export type Send = (url: string, request: HttpRequest) => Promise<Response>;
export type Reply = { data: unknown; response: Response };

type PathName<Path extends string> = Path extends `${string}{${infer Name}}${infer Rest}`
  ? Name | PathName<Rest>
  : never;
type Params = { query?: Query; header?: Record<string, string> };
type Content = { body?: unknown; signal?: AbortSignal };
type RequestOptions<Path extends string> = Content &
  ([PathName<Path>] extends [never]
    ? { params?: Params }
    : { params: Params & { path: Record<PathName<Path>, string> } });
type Operation = <Path extends string>(
  path: Path,
  ...options: [PathName<Path>] extends [never] ? [RequestOptions<Path>?] : [RequestOptions<Path>]
) => Promise<Reply>;

export type HttpClient = Record<'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE', Operation>;

export type HttpClientOptions = {
  baseUrl?: string;
  clientId: string;
  getToken?: () => string | null | undefined | Promise<string | null | undefined>;
  getTenant?: () => string | null | undefined;
  fetch?: Send;
  onProblem?: (problem: ApiProblem) => void;
};

/** What every call of a client has in common: its headers, and how its failures are told. */
export function authMiddleware({ clientId, getToken, getTenant, onProblem }: HttpClientOptions) {
  const report = (problem: ApiProblem) => {
    onProblem?.(problem);
    return problem;
  };
  return {
    async onRequest(headers: Headers) {
      const token = await getToken?.();
      if (token) headers.set('Authorization', `Bearer ${token}`);
      const tenant = getTenant?.();
      if (tenant) headers.set(TENANT_HEADER, tenant);
      headers.set(CLIENT_HEADER, clientId);
    },
    async onResponse(response: Response) {
      noteSchoolTime(response);
      if (!response.ok) throw report(await problemFromResponse(response));
    },
    onError: (failure: unknown) => (isApiProblem(failure) ? failure : report(networkProblem(failure))),
  };
}

/** "?name=value" for what has a value, lists repeated once for each element; nothing when no value is left. */
export function query(params: Query): string {
  const pairs = Object.entries(params).flatMap(([name, value]) =>
    (Array.isArray(value) ? value : [value])
      .filter((one) => one !== null && one !== undefined && one !== '')
      .map((one) => `${encodeURIComponent(name)}=${encodeURIComponent(String(one))}`),
  );
  return pairs.length > 0 ? `?${pairs.join('&')}` : '';
}

export const fillPath = (template: string, values: Record<string, string> = {}) =>
  template.replace(/\{(\w+)\}/g, (_, name: string) => {
    const value = encodeURIComponent(values[name] ?? '');
    // Encoding leaves dots alone, and the platform would resolve them to another address.
    if (!value || value === '.' || value === '..') throw new Error(`Bad path parameter: ${name}`);
    return value;
  });

type NullableKey<T> = { [K in keyof T]-?: null extends T[K] ? K : never }[keyof T];

/** A record as the service sends it: a field that the app holds as null may be missing. */
export type Sent<T> = Omit<T, NullableKey<T>> & Partial<Pick<T, NullableKey<T>>>;

type Filled<T, Name extends keyof T> = { [Each in Name]-?: NonNullable<T[Each]> };

/**
 * Fills what the service has left empty, in a record that has just come. Whoever reads a reply does so once, and no view
 * has to ask whether a promised text, list or record is there.
 */
export function withDefaults<T extends object, Name extends keyof T>(sent: T, defaults: Filled<T, Name>) {
  for (const name in defaults) sent[name] ??= defaults[name];
  return sent as T & Filled<T, Name>;
}

/** Says "no mark of AI" by its null, and nothing when it is missing. */
const MEANT_NULL = 'aiLabel';

/**
 * Services send null for what they don't have, or leave it out. Here both become the same, so that the defaults of
 * whoever reads a reply count for both.
 */
function withoutNulls(part: unknown): unknown {
  if (Array.isArray(part)) for (const one of part) withoutNulls(one);
  else if (isRecord(part)) {
    // Whole weeks come through here: a list of the fields of each record would cost as much as reading them.
    for (const name in part) {
      if (part[name] !== null) withoutNulls(part[name]);
      else if (name !== MEANT_NULL) part[name] = undefined;
    }
  }
  return part;
}

export function createHttpClient(options: HttpClientOptions): HttpClient {
  const { baseUrl = API_PREFIX, fetch: send = (url, request) => fetch(url, request) } = options;
  const hooks = authMiddleware(options);

  const operation =
    (method: string): Operation =>
    async (path, ...[given]) => {
      const { params, body, signal } = (given ?? {}) as Content & {
        params?: Params & { path?: Record<string, string> };
      };
      const url = baseUrl + fillPath(path, params?.path) + query(params?.query ?? {});
      const headers = new Headers({ Accept: 'application/json', ...params?.header });
      if (body !== undefined) headers.set('Content-Type', 'application/json');
      try {
        await hooks.onRequest(headers);
        const response = await send(url, {
          method,
          headers,
          ...(body !== undefined && { body: JSON.stringify(body) }),
          ...(signal && { signal }),
        });
        await hooks.onResponse(response);
        const text = await response.text();
        // A success that is no JSON comes from something in between, such as a hotel's login page: no reply of ours.
        return { data: text ? withoutNulls(JSON.parse(text)) : undefined, response };
      } catch (failure) {
        throw hooks.onError(failure);
      }
    };

  return {
    GET: operation('GET'),
    POST: operation('POST'),
    PUT: operation('PUT'),
    PATCH: operation('PATCH'),
    DELETE: operation('DELETE'),
  };
}
