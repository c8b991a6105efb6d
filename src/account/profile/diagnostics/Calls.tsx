import { useStore } from '../../../api/store';
import { getApiTrace, subscribeApiTrace } from '../../../api/requests/trace';
import { useAuth } from '../../../session/auth';
import { ListRow } from '../../../ui';

const trace = { get: getApiTrace, subscribe: subscribeApiTrace };

/** The app's last calls, as they are made. */
export function Calls() {
  const { apiBaseUrl } = useAuth();
  const calls = useStore(trace);
  return calls.map(({ at, method, url, status, ms }, place) => (
    <ListRow
      key={`${at} ${method} ${url}`}
      title={`${method} ${url.replace(apiBaseUrl, '')}`}
      subtitle={`${status} · ${ms} ms · ${new Date(at).toLocaleTimeString('pl-PL')}`}
      last={place === calls.length - 1}
    />
  ));
}
