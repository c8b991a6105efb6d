import { StyleSheet, View } from 'react-native';
import { useSignOut } from '#/account/leaving';
import { useAuth } from '#/session/auth';
import { env } from '#/session/env';
import { roleLabel, TENANT_ROLES } from '#/session/roles';
import { Avatar, Button, Card, Chip, Logo, Text, WithEnd } from '#/ui';
import { space } from '#/ui/theme';
import { GateColumn } from './GateColumn';

/** The highest role that a person holds in a school. */
function highestRole(roles: string[]): string {
  const highest = TENANT_ROLES.find((role) => roles.includes(role)) ?? roles[0] ?? '';
  return highest === 'STUDENT' ? 'Kursant' : roleLabel(highest);
}

export function TenantPicker() {
  const { memberships, tenantLabel, selectTenant } = useAuth();
  const leave = useSignOut();
  return (
    <GateColumn>
      <Logo size={26} />
      <View style={{ gap: 2 }}>
        <Text variant="screen" tone="hi" role="heading" aria-level={1}>
          Wybierz organizację
        </Text>
        <Text tone="muted">Twoje konto należy do kilku szkół. Zmienisz ją później w Profilu.</Text>
      </View>
      <View style={{ gap: space.sm }}>
        {memberships.map((membership) => {
          const label = tenantLabel(membership);
          const role = highestRole(membership.roles);
          return (
            <Card
              key={membership.tid}
              kind="panel"
              accessibilityLabel={`${label}, ${role}`}
              onPress={() => void selectTenant(membership)}
            >
              <View style={styles.school}>
                <Avatar size={36} initials={label.slice(0, 2).toUpperCase()} />
                <WithEnd end={<Chip tone="info" label={role} />} style={styles.names}>
                  <Text variant="row" tone="hi" numberOfLines={2}>
                    {label}
                  </Text>
                  <Text variant="caption" tone="muted3" numberOfLines={1}>
                    {`${membership.sub}.${env.apex}`}
                  </Text>
                </WithEnd>
              </View>
            </Card>
          );
        })}
      </View>
      <Button variant="ghost" icon="logout" label="Wyloguj" onPress={() => void leave()} />
    </GateColumn>
  );
}

const styles = StyleSheet.create({
  school: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  names: { flex: 1 },
});
