import { StyleSheet, View } from 'react-native';
import { useAuth, useCurrentUser } from '../../session/auth';
import { env } from '../../session/env';
import { initialsOf } from '../../session/initials';
import { Avatar, Button, Card, Screen, Text } from '../../ui';
import { space } from '../../ui/theme';
import { useSignOut } from '../sign-out';

export function ProfileScreen() {
  const { name, email } = useCurrentUser();
  const { memberships, tenant, tenantLabel, clearTenant } = useAuth();
  const leave = useSignOut();
  return (
    <Screen title={name} subtitle={email} maxWidth={720}>
      <View style={{ gap: space.lg }}>
        {tenant && (
          <Card>
            <View style={styles.school}>
              <Avatar initials={initialsOf(tenantLabel(tenant))} size={44} />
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
