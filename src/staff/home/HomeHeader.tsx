import { StyleSheet, View } from 'react-native';
import { NotificationBell } from '#/notifications/NotificationBell';
import { useCurrentUser } from '#/session/auth';
import { Text } from '#/ui';
import { fmtDayLong } from '#/ui/dates';
import { space, useWindowClass } from '#/ui/theme';

type Props = {
  greeting: string;
  now: Date;
  /** False while the day is not known. */
  summary: string | false;
};

export function HomeHeader({ greeting, now, summary }: Props) {
  const { rail } = useWindowClass();
  const [firstName] = useCurrentUser().name.split(' ');
  return (
    <View style={[styles.header, { paddingTop: rail ? space.lg : space.sm }]}>
      <View style={styles.texts}>
        <Text variant="label" upper tone="muted2">{`${greeting}, ${firstName}`}</Text>
        <Text variant="hero" tone="hi" role="heading" aria-level={1}>
          {fmtDayLong(now)}
        </Text>
        {/* Keeps its line while it is empty, so that the day doesn't jump. */}
        <Text tone="muted" minLines={1}>
          {summary}
        </Text>
      </View>
      <NotificationBell />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'flex-start', gap: space.md },
  texts: { flex: 1, gap: space.xs },
});
