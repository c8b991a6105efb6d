import { StyleSheet, View } from 'react-native';
import { confirm } from '../../platform/dialogs';
import { useAuth, useCurrentUser } from '../../session/auth';
import { env } from '../../session/env';
import { Avatar, Button, Card, Screen, Text } from '../../ui';
import { space } from '../../ui/theme';

export function ProfileScreen() {
  const { name, email, initials } = useCurrentUser();
  const { memberships, tenant, tenantLabel, clearTenant, signOut } = useAuth();
  const leave = async () => {
    const isSure = await confirm({
      title: 'Wylogować się?',
      confirm: 'Wyloguj',
      cancel: 'Zostań',
      destructive: true,
    });
    if (isSure) await signOut();
  };
  return (
    <Screen title={name} subtitle={email} maxWidth={720}>
      <View style={{ gap: space.lg }}>
        {tenant && (
          <Card>
            <View style={styles.school}>
              <Avatar initials={initials} size={44} />
              <View style={styles.names}>
                <Text variant="row" tone="hi" numberOfLines={1}>
                  {tenantLabel(tenant)}
                </Text>
                <Text variant="caption" tone="muted" numberOfLines={1}>
                  {`${tenant.sub}.${env.apex}`}
                </Text>
              </View>
              {memberships.length > 1 && (
                <Button size="sm" icon="swap" label="Zmień" onPress={() => void clearTenant()} />
              )}
            </View>
          </Card>
        )}
        <Button block icon="logout" label="Wyloguj" onPress={() => void leave()} />
      </View>
    </Screen>
  );
}

const styles = StyleSheet.create({
  school: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  names: { flex: 1 },
});
