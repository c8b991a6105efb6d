import { StyleSheet, View } from 'react-native';
import { useAuth, useCurrentUser } from '#/session/auth';
import { env } from '#/session/env';
import { Avatar, Button, Card, Text, WithEnd } from '#/ui';
import { space } from '#/ui/theme';
import { useChangeSchool } from '../leaving';

export function SchoolCard({ name }: { name: string }) {
  const { initials } = useCurrentUser();
  const { memberships, tenant, apiBaseUrl } = useAuth();
  const change = useChangeSchool();
  const canChange = memberships.length > 1;
  return (
    <Card>
      <View style={styles.school}>
        <Avatar initials={initials} size={44} />
        <WithEnd
          end={canChange && <Button size="sm" icon="swap" label="Zmień" onPress={() => void change()} />}
          style={styles.names}
        >
          <Text variant="row" tone="hi" numberOfLines={1}>
            {name}
          </Text>
          <Text variant="caption" tone="muted" numberOfLines={1}>
            {tenant ? `${tenant.sub}.${env.apex}` : apiBaseUrl}
          </Text>
        </WithEnd>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  school: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  names: { flex: 1 },
});
