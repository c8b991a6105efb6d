import { useIsFocused } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { NotificationBell } from '#/notifications/NotificationBell';
import { useCurrentUser } from '#/session/auth';
import { Avatar, Text } from '#/ui';
import { space, useWindowClass } from '#/ui/theme';

type Props = { greeting: string; orgName: string | null };

export function HomeHeader({ greeting, orgName }: Props) {
  const { rail } = useWindowClass();
  const { name, initials } = useCurrentUser();
  const [firstName] = name.split(' ');
  return (
    <View style={[styles.header, { paddingTop: rail ? space.lg : space.sm }]}>
      <Avatar initials={initials} size={44} />
      <View style={styles.texts}>
        <Text variant="title" tone="hi" role="heading" aria-level={1} numberOfLines={2}>
          {firstName ? `${greeting}, ${firstName}` : greeting}
        </Text>
        {orgName && (
          <Text variant="caption" tone="muted" numberOfLines={1}>
            {orgName}
          </Text>
        )}
      </View>
      <NotificationBell polls={useIsFocused()} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  texts: { flex: 1 },
});
