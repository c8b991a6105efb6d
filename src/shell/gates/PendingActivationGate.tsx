import { ActivityIndicator, ScrollView, StyleSheet } from 'react-native';
import { useAuth } from '../../session/auth';
import { Button, LogoMark, SafeAreaView, Text } from '../../ui';
import { space, useTheme } from '../../ui/theme';
import { useActivation } from './activation';

export function PendingActivationGate() {
  const { c } = useTheme();
  const { refresh, signOut } = useAuth();
  const gaveUp = useActivation(refresh);
  return (
    <SafeAreaView style={[styles.page, { backgroundColor: c.bg }]}>
      <ScrollView contentContainerStyle={styles.column}>
        <LogoMark size={56} />
        {gaveUp ? (
          <>
            <Text variant="section" tone="hi" align="center" role="heading">
              To konto nie należy jeszcze do żadnej organizacji
            </Text>
            <Text tone="muted" align="center" style={{ maxWidth: 320 }}>
              Poproś osobę, która Cię zaprosiła, o sprawdzenie zaproszenia, albo zaloguj się innym kontem.
            </Text>
            <Button label="Wyloguj" onPress={() => void signOut()} style={styles.centred} />
          </>
        ) : (
          <>
            <ActivityIndicator aria-label="Ładowanie" color={c.muted} />
            <Text tone="muted" align="center">
              Aktywuję Twoje zaproszenie…
            </Text>
          </>
        )}
      </ScrollView>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  column: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: space.xxl, gap: space.lg },
  centred: { alignSelf: 'center' },
});
