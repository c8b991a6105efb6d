import { useState } from 'react';
import { View } from 'react-native';
import { useChangeSchool, useQuickSignOut } from '#/account/leaving';
import { appClient, call } from '#/api/client';
import { useWriteRunner } from '#/api/write';
import { useAuth } from '#/session/auth';
import type { PendingLegalDocument } from '#/session/user';
import { Banner, Button, Card, Text } from '#/ui';
import { space } from '#/ui/theme';
import { GateColumn } from './GateColumn';
import { LegalDocumentView } from './LegalDocumentView';

const versionIdsByScope = (pending: readonly PendingLegalDocument[], scope: PendingLegalDocument['scope']) =>
  pending.filter((one) => one.scope === scope).map(({ versionId }) => versionId);

/** First what is accepted for the school, then the person's own consents. */
async function acceptLegal(pending: readonly PendingLegalDocument[]): Promise<void> {
  const school = versionIdsByScope(pending, 'SCHOOL');
  const personal = versionIdsByScope(pending, 'PERSONAL');
  if (school.length > 0) await call(appClient().POST('/tenant/legal/accept', { body: { versionIds: school } }));
  if (personal.length > 0) await call(appClient().POST('/me/legal-consents', { body: { versionIds: personal } }));
}

const FAILED = 'Nie udało się zapisać akceptacji. Spróbuj ponownie.';
const UNREAD = 'Zgody są zapisane, ale nie udało się wczytać konta. Spróbuj ponownie.';

export function LegalAcceptanceGate({ pending }: { pending: PendingLegalDocument[] }) {
  const { memberships, refreshSession } = useAuth();
  const changeSchool = useChangeSchool();
  const signOut = useQuickSignOut();
  const [isAccepted, setAccepted] = useState(false);
  const { run, busy, error } = useWriteRunner(isAccepted ? UNREAD : FAILED);
  const send = async () => {
    if (!isAccepted) await acceptLegal(pending);
    // The gate stays until the account is read again: a free button would look as if nothing had happened.
    const isRead = await refreshSession();
    setAccepted(!isRead);
    if (!isRead) throw new Error(UNREAD);
  };
  const accept = () =>
    run({ send, failed: (failure) => (failure instanceof Error && failure.message === UNREAD ? UNREAD : FAILED) });

  return (
    <GateColumn style={{ maxWidth: 720, justifyContent: 'flex-start', padding: space.lg }}>
      <Text variant="screen" tone="hi" role="heading" aria-level={1}>
        Zgody prawne
      </Text>
      <Card>
        <View style={{ gap: space.xl }}>
          {pending.map((one) => (
            <LegalDocumentView key={`${one.kind}:${one.version}`} pending={one} />
          ))}
        </View>
      </Card>
      {error && (
        <Banner tone="danger" live="alert">
          {error}
        </Banner>
      )}
      <Button
        variant="primary"
        block
        label={isAccepted ? 'Spróbuj ponownie' : 'Akceptuję'}
        loading={busy !== null}
        onPress={() => void accept()}
      />
      {memberships.length > 1 && (
        <Button variant="ghost" icon="swap" label="Zmień szkołę" onPress={() => void changeSchool()} />
      )}
      <Button variant="ghost" icon="logout" label="Wyloguj" onPress={() => void signOut()} />
    </GateColumn>
  );
}
