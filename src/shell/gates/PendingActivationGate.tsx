import { ActivityIndicator } from 'react-native';
import { useQuickSignOut } from '#/account/leaving';
import { useAuth } from '#/session/auth';
import { Button, LogoMark, Text } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import { useActivation } from './activation';
import { GateColumn } from './GateColumn';

export function PendingActivationGate() {
  const { c } = useTheme();
  const { refresh } = useAuth();
  const signOut = useQuickSignOut();
  const gaveUp = useActivation(refresh);
  return (
    <GateColumn style={{ maxWidth: '100%', alignItems: 'center', padding: space.xxl }}>
      <LogoMark size={56} />
      {gaveUp ? (
        <>
          <Text variant="section" tone="hi" align="center" role="heading" aria-level={1}>
            To konto nie należy jeszcze do żadnej organizacji
          </Text>
          <Text tone="muted" align="center" style={{ maxWidth: 320 }}>
            Poproś osobę, która Cię zaprosiła, o sprawdzenie zaproszenia, albo zaloguj się innym kontem.
          </Text>
          <Button label="Wyloguj" onPress={() => void signOut()} style={{ alignSelf: 'center' }} />
        </>
      ) : (
        <>
          <ActivityIndicator aria-label="Ładowanie" color={c.muted} />
          <Text tone="muted" align="center">
            Aktywuję Twoje zaproszenie…
          </Text>
        </>
      )}
    </GateColumn>
  );
}
