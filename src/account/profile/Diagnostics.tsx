import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { messageOf } from '#/api/problems';
import { API_PREFIX } from '#/api/requests/http';
import { getApiTrace, probeHost, subscribeApiTrace } from '#/api/requests/trace';
import { useStore } from '#/api/store';
import { useAuth, useCurrentUser } from '#/session/auth';
import { apiBaseUrlFor, env } from '#/session/env';
import { listDevices, registerPushWithReason } from '#/session/push';
import { Button, ListRow, Section, Text } from '#/ui';
import { fmtDigits, fmtSeconds } from '#/ui/dates';
import { space, useWindowClass } from '#/ui/theme';

/** How this phone stands with the service, for support. */
export function Diagnostics() {
  const { uid } = useCurrentUser();
  const { memberships, apiBaseUrl } = useAuth();
  const { cls, width } = useWindowClass();
  return (
    <>
      <Section title="Push">
        <Devices />
      </Section>
      <Section title="Diagnostyka">
        <ListRow title="Klasa okna" subtitle={`${cls} · ${Math.round(width)} dp`} />
        <ListRow title="Baza API" subtitle={apiBaseUrl} />
        <ListRow title="Członkostwa" subtitle={`${memberships.length} · uid ${uid.slice(0, 8)}…`} />
        <Connection />
        <Calls />
      </Section>
    </>
  );
}

const PLATFORM = new Map([
  ['ANDROID', 'Android'],
  ['IOS', 'iPhone / iPad'],
]);

/** The phones that get the person's notifications, and this one if they wish. */
function Devices() {
  const devices = useQuery({ queryKey: ['devices', useCurrentUser().uid], queryFn: listDevices });
  const [isRegistering, setRegistering] = useState(false);
  const [result, setResult] = useState<{ ok: boolean; text: string } | null>(null);

  const register = async () => {
    setRegistering(true);
    const outcome = await registerPushWithReason().catch((failure) => ({
      ok: false as const,
      reason: messageOf(failure),
    }));
    const text = outcome.ok ? `Zarejestrowano (token …${outcome.token.slice(-8)})` : outcome.reason;
    setResult({ ok: outcome.ok, text });
    setRegistering(false);
    await devices.refetch();
  };

  return (
    <>
      {devices.data?.map(({ id, platform, lastSeenAt }) => (
        <ListRow
          key={id}
          title={PLATFORM.get(platform) ?? 'Przeglądarka'}
          subtitle={`Ostatnio: ${fmtDigits(lastSeenAt)}, ${fmtSeconds(lastSeenAt)}`}
        />
      ))}
      {devices.data?.length === 0 && <Text tone="muted">To urządzenie nie jest jeszcze zarejestrowane.</Text>}
      <Button block label="Zarejestruj to urządzenie" loading={isRegistering} onPress={() => void register()} />
      {result && (
        <Text variant="caption" tone={result.ok ? 'accent' : 'danger'}>
          {result.text}
        </Text>
      )}
    </>
  );
}

// Any reply will do, a refusal too: it shows that the host is there.
const ENDPOINT = `${API_PREFIX}/notifications/unread-count`;
const PROBES = [
  `https://api.${env.apex}${ENDPOINT}`,
  `${apiBaseUrlFor()}${ENDPOINT}`,
  `${env.oidc.issuer}/.well-known/openid-configuration`,
  env.connectionCheck,
];

/** Whether the hosts of the service reply, and any other. */
function Connection() {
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

const trace = { get: getApiTrace, subscribe: subscribeApiTrace };

/** The app's last calls, as they are made. */
function Calls() {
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
