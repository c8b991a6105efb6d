import { useState } from 'react';
import { API_PREFIX } from '#/api/requests/http';
import { probeHost } from '#/api/requests/trace';
import { apiBaseUrlFor, env } from '#/session/env';
import { Button, ListRow } from '#/ui';
import { space } from '#/ui/theme';

// Any answer will do, a refusal too: it shows that the host is there.
const ENDPOINT = `${API_PREFIX}/notifications/unread-count`;
const PROBES = [
  `https://api.${env.apex}${ENDPOINT}`,
  `${apiBaseUrlFor()}${ENDPOINT}`,
  `${env.oidc.issuer}/.well-known/openid-configuration`,
  env.connectionCheck,
];

/** Whether the hosts of the service answer, and any other. */
export function Connection() {
  const [results, setResults] = useState<ReadonlyMap<string, string>>(new Map());
  const [isProbing, setProbing] = useState(false);

  const probe = async () => {
    setProbing(true);
    const found = new Map<string, string>();
    for (const url of PROBES) {
      found.set(url, await probeHost(url));
      setResults(new Map(found));
    }
    setProbing(false);
  };

  return (
    <>
      <Button
        block
        label="Test połączenia"
        loading={isProbing}
        onPress={() => void probe()}
        style={{ marginVertical: space.sm }}
      />
      {[...results].map(([url, result]) => (
        <ListRow key={url} title={new URL(url).host} subtitle={result} />
      ))}
    </>
  );
}
