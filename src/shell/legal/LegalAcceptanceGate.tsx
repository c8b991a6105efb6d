import { View } from 'react-native';
import { useChangeSchool, useQuickSignOut } from '#/account/leaving';
import { useWriteRunner } from '#/api/write';
import { useAuth } from '#/session/auth';
import type { PendingLegalDocument } from '#/session/user';
import { Banner, Button, Card, Text } from '#/ui';
import { space } from '#/ui/theme';
import { GateColumn } from '../gates/GateColumn';
import { acceptLegal } from './api';
import { LegalDocumentView } from './LegalDocumentView';

const FAILED = 'Nie udało się zapisać akceptacji. Spróbuj ponownie.';

export function LegalAcceptanceGate({ pending }: { pending: PendingLegalDocument[] }) {
  const { memberships, refreshSession } = useAuth();
  const changeSchool = useChangeSchool();
  const signOut = useQuickSignOut();
  const { run, busy, error } = useWriteRunner(FAILED);
  const send = async () => {
    await acceptLegal(pending);
    // The gate stays until the account is read again: a free button would look as if nothing had happened.
    await refreshSession();
  };
  const accept = () => run({ send, failed: () => FAILED });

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
      <Button variant="primary" block label="Akceptuję" loading={busy !== null} onPress={() => void accept()} />
      {memberships.length > 1 && (
        <Button variant="ghost" icon="swap" label="Zmień szkołę" onPress={() => void changeSchool()} />
      )}
      <Button variant="ghost" icon="logout" label="Wyloguj" onPress={() => void signOut()} />
    </GateColumn>
  );
}
