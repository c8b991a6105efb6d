import { StyleSheet, View } from 'react-native';
import { useNow } from '#/platform/clock';
import { Button, Card, Icon, IconButton, Pressable, Text } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import { dayAndTime } from '../conversations/texts';
import type { Message } from '../messages/types';
import type { ThreadPins } from './use-thread-pins';

type Props = {
  pin: Message;
  /** Among the conversation's own pins; negative for one of a channel. */
  place: number;
  count: number;
  pins: ThreadPins;
  onJump: (pin: Message) => void;
};

export function PinCard({ pin, place, count, pins, onJump }: Props) {
  const { c } = useTheme();
  const { id, senderName, body, sentAt, viaConversationId, viaTitle } = pin;
  const sender = senderName || 'Wiadomość';
  const when = dayAndTime(sentAt, useNow());
  const text = body || 'Załącznik';
  return (
    <Card kind="panel" style={{ gap: space.sm }}>
      <Pressable
        role="button"
        aria-label={`${sender}, ${when}: ${text}`}
        accessibilityHint="Pokazuje wiadomość w rozmowie"
        onPress={() => onJump(pin)}
        style={{ gap: space.xs }}
      >
        <View style={styles.row}>
          <Icon name={viaConversationId ? 'megaphone' : 'pin'} size={14} strokeWidth={2} color={c.muted} />
          <Text variant="caption" tone="muted" numberOfLines={1} style={styles.sender}>
            {viaTitle ? `Ogłoszenie · ${viaTitle}` : sender}
          </Text>
          <Text variant="caption" tone="muted3">
            {when}
          </Text>
        </View>
        <Text numberOfLines={4}>{text}</Text>
      </Pressable>
      {pins.canEdit && viaConversationId && (
        <Text variant="caption" tone="muted">
          Przypięte w kanale — zmienisz to w kanale.
        </Text>
      )}
      {pins.canEdit && !viaConversationId && (
        <View style={styles.row}>
          <IconButton icon="chevronUp" label="Przesuń wyżej" disabled={place === 0} onPress={() => pins.move(id, -1)} />
          <IconButton
            icon="chevronDown"
            label="Przesuń niżej"
            disabled={place === count - 1}
            onPress={() => pins.move(id, 1)}
          />
          <View style={styles.gap} />
          <Button
            size="sm"
            variant="ghost"
            icon="pinOff"
            label="Odepnij"
            disabled={pins.busyId !== null}
            loading={pins.busyId === id}
            onPress={() => pins.unpin(id)}
          />
        </View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  sender: { flex: 1 },
  gap: { flex: 1 },
});
