import { getApiTrace, subscribeApiTrace } from '#/api/requests/trace';
import { useStore } from '#/api/store';
import { useAuth } from '#/session/auth';
import { ListRow } from '#/ui';
import { fmtSeconds } from '#/ui/dates';

const trace = { get: getApiTrace, subscribe: subscribeApiTrace };

/** The app's last calls, as they are made. */
export function Calls() {
  const { apiBaseUrl } = useAuth();
  const calls = useStore(trace);
  return calls.map(({ at, method, url, status, ms }, index) => (
    <ListRow
      key={`${at} ${method} ${url}`}
      title={`${method} ${url.replace(apiBaseUrl, '')}`}
      subtitle={`${status} · ${ms} ms · ${fmtSeconds(at)}`}
      last={index === calls.length - 1}
    />
  ));
}
