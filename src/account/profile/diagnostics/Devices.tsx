import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { messageOf } from '#/api/problems';
import { useCurrentUser } from '#/session/auth';
import { listDevices, registerPushWithReason } from '#/session/push';
import { Button, ListRow, Text } from '#/ui';
import { fmtDigits, fmtSeconds } from '#/ui/dates';

const PLATFORM = new Map([
  ['ANDROID', 'Android'],
  ['IOS', 'iPhone / iPad'],
]);

/** The phones that get the person's notifications, and this one if they wish. */
export function Devices() {
  const devices = useQuery({ queryKey: ['devices', useCurrentUser().uid], queryFn: listDevices });
  const [isRegistering, setRegistering] = useState(false);
  const [result, setResult] = useState<{ ok: boolean; text: string } | null>(null);

  const register = async () => {
    setRegistering(true);
    const answer = await registerPushWithReason().catch((failure) => ({
      ok: false as const,
      reason: messageOf(failure),
    }));
    const text = answer.ok ? `Zarejestrowano (token …${answer.token.slice(-8)})` : answer.reason;
    setResult({ ok: answer.ok, text });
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
