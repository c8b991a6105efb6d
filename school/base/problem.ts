/**
 * Thrown by a handler, it becomes the reply. `extra` fields stand beside the code, `detail` is a text for the person.
 */
export class Problem extends Error {
  readonly status: number;
  readonly code: string;
  readonly extra: object;

  constructor(status: number, code: string, extra: object = {}) {
    super(code);
    this.status = status;
    this.code = code;
    this.extra = extra;
  }

  toResponse(headers: Record<string, string> = {}) {
    const { status, code, extra } = this;
    const body = { type: `urn:pelvan:error:${code}`, title: code, status, code, ...extra };
    return Response.json(body, { status, headers: { 'Content-Type': 'application/problem+json', ...headers } });
  }
}

/** The record with this id, or a 404. */
export function found<T extends { id: string }>(records: readonly T[], id: string): T {
  const record = records.find((one) => one.id === id);
  if (!record) throw new Problem(404, 'not_found');
  return record;
}
