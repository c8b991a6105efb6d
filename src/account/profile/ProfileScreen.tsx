import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ReminderSettings } from '#/learning/reminder/ReminderSettings';
import { useCreditAccess, useCreditWallet } from '#/review/credits/queries';
import { kr } from '#/review/credits/texts';
import { useAuth, useCurrentUser } from '#/session/auth';
import { ROLE_LABEL, roleOf } from '#/session/roles';
import { useMyTenant } from '#/session/tenant';
import { Button, ListRow, Screen, Section, Segmented, type SegmentItem } from '#/ui';
import { dotted } from '#/ui/text/dotted';
import { space, useTheme, type ThemeMode } from '#/ui/theme';
import { DeleteAccountSheet } from '../deletion/DeleteAccountSheet';
import { useSignOut } from '../leaving';
import { PushRow } from './PushRow';
import { SchoolCard } from './SchoolCard';
import { VersionLabel } from './VersionLabel';

const THEMES: readonly SegmentItem<ThemeMode>[] = [
  { id: 'system', label: 'System' },
  { id: 'light', label: 'Jasny' },
  { id: 'dark', label: 'Ciemny' },
];

export function ProfileScreen() {
  const router = useRouter();
  const user = useCurrentUser();
  const { tenant, tenantLabel } = useAuth();
  const { mode, setMode } = useTheme();
  const signOut = useSignOut();
  const seesCredits = useCreditAccess();
  const credits = useCreditWallet(seesCredits).data;
  const [isDeleting, setDeleting] = useState(false);
  const ownName = useMyTenant(user.isAdmin).data?.name;
  const school = ownName || (tenant ? tenantLabel(tenant) : undefined);

  return (
    <Screen title={user.name} subtitle={dotted(ROLE_LABEL[roleOf(user)], user.email)} maxWidth={720}>
      <SchoolCard name={school ?? 'Twoja organizacja'} />
      {user.isStaff && (
        <Section title="Praca" rows>
          <ListRow title="Dyżury i wolne" chevron onPress={() => router.dismissTo('/lessons?availability=1')} />
          <ListRow title="Prośby i propozycje" chevron onPress={() => router.dismissTo('/lessons?inbox=1')} />
          <ListRow
            title={user.isAdmin ? 'Uczniowie i zespół' : 'Uczniowie'}
            chevron
            last
            onPress={() => router.navigate('/people')}
          />
        </Section>
      )}
      {!user.isStaff && !user.isBilling && (
        <Section title="Nauka" bare>
          <ReminderSettings bare />
        </Section>
      )}
      {seesCredits && (
        <Section title="Szkoła" rows>
          <ListRow
            title="Kredyty AI"
            subtitle={credits ? kr(credits.balance) : 'Saldo i historia zużycia'}
            chevron
            last
            onPress={() => router.navigate('/ai-credits')}
          />
        </Section>
      )}
      <Section title="Powiadomienia" rows>
        <PushRow />
        <ListRow title="Ustawienia powiadomień" chevron onPress={() => router.navigate('/settings/notifications')} />
        <ListRow title="Kalendarz w telefonie" chevron last onPress={() => router.navigate('/settings/calendar')} />
      </Section>
      <Section title="Wygląd" bare>
        <Segmented items={THEMES} value={mode} onChange={setMode} accessibilityLabel="Motyw" />
      </Section>
      <Section title="Konto" bare>
        <View style={styles.ways}>
          <Button block icon="logout" label="Wyloguj" onPress={() => void signOut()} />
          <Button block variant="danger" icon="trash" label="Usuń konto" onPress={() => setDeleting(true)} />
        </View>
      </Section>
      <VersionLabel />
      <DeleteAccountSheet open={isDeleting} onClose={() => setDeleting(false)} schoolName={school} />
    </Screen>
  );
}

const styles = StyleSheet.create({ ways: { gap: space.sm } });
