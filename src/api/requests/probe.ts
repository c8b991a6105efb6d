import { messageOf } from '../problems';
import { withTimeLimit } from './time-limit';

/** One line on whether a host answers, for the diagnostics view. */
export async function probeHost(url: string, timeoutMs = 10_000): Promise<string> {
  const at = Date.now();
  const probe = (signal: AbortSignal) => fetch(url, { headers: { Accept: 'application/json' }, signal });
  const result = await withTimeLimit(timeoutMs, probe).then((response) => response.status, messageOf);
  return `${result} · ${Date.now() - at} ms`;
}
