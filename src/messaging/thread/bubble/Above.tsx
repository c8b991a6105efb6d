// What may stand above a message: its day, who wrote it, the channel that it came through.

import { StyleSheet, View } from 'react-native';
import { senderRole } from '#/messaging/conversations/rules';
import { relativeDay } from '#/messaging/conversations/texts';
import { NameAvatar } from '#/messaging/list/leads';
import { useNow } from '#/platform/clock';
import { Icon, Pressable, Text } from '#/ui';
import { space, useTheme } from '#/ui/theme';

/**
 * The day is worded relative to the current time from useNow, not as a fixed date, so the same
 * message can get another label on a later day.
 */
export const Day = ({ at }: { at: string }) => (
  <Text variant="label" tone="muted3" align="center" style={styles.day}>
    {relativeDay(at, useNow())}
  </Text>
);

/**
 * A null, undefined or empty name is shown as 'Szkoła', while the avatar still gets the name as it
 * came and has to cope with its absence.
 */
export function Sender({ name, role }: { name?: string | null; role?: string | null }) {
  // An empty label drops the whole suffix, dot included, so no separator is left hanging after the
  // name.
  const label = senderRole(role);
  return (
    <View role="heading" style={styles.sender}>
      <NameAvatar name={name} size={22} />
      <Text variant="label" tone="text2" numberOfLines={1} style={styles.name}>
        {name || 'Szkoła'}
        {label && (
          <Text variant="label" weight={500} tone="muted3">
            {` · ${label}`}
          </Text>
        )}
      </Text>
    </View>
  );
}

/**
 * Without onPress the title still stands there, but as a disabled link. MessageBubble passes a
 * handler only when it has both a channel id and an onOpenConversation.
 */
export function Origin({ title, onPress }: { title: string; onPress?: () => void }) {
  const { c } = useTheme();
  return (
    <Pressable
      role="link"
      aria-label={`Ogłoszenie z kanału ${title}`}
      disabled={!onPress}
      hitSlop={8}
      onPress={onPress}
      style={styles.origin}
    >
      <Icon name="megaphone" size={11} strokeWidth={2} color={c.chipFg} />
      <Text variant="micro" weight={600} tone="inherit" numberOfLines={1} style={{ color: c.chipFg, flexShrink: 1 }}>
        {`Ogłoszenie · ${title}`}
      </Text>
    </Pressable>
  );
}

/**
 * The shrinking name lets a long one be cut to its single line beside the avatar, which keeps its
 * size.
 */
const styles = StyleSheet.create({
  day: { marginVertical: space.sm },
  sender: { flexDirection: 'row', alignItems: 'center', gap: 6, marginTop: 6, marginBottom: 2 },
  name: { flexShrink: 1 },
  origin: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingBottom: 3 },
});
