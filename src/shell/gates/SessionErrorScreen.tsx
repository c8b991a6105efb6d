import { View } from 'react-native';
import { useQuickSignOut } from '#/account/leaving';
import { useAuth } from '#/session/auth';
import { Button, Logo, Text } from '#/ui';
import { dotted } from '#/ui/text/dotted';
import { GateColumn } from './GateColumn';

export function SessionErrorScreen() {
  const { sessionFailure, refreshSession } = useAuth();
  const signOut = useQuickSignOut();
  const { message, status, code, detail } = sessionFailure ?? {};
  const details = dotted(status, code, detail);
  return (
    <GateColumn>
      <Logo size={26} />
      <View style={{ gap: 2 }}>
        <Text variant="screen" tone="hi" role="heading" aria-level={1}>
          Nie udało się wczytać konta
        </Text>
        {message && <Text tone="muted">{message}</Text>}
        {details && (
          <Text variant="caption" tone="muted3" selectable>
            {details}
          </Text>
        )}
      </View>
      <Button variant="primary" block icon="repeat" label="Spróbuj ponownie" onPress={refreshSession} />
      <Button variant="ghost" icon="logout" label="Wyloguj" onPress={() => void signOut()} />
    </GateColumn>
  );
}
