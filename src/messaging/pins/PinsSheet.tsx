import { useRef, type ComponentRef } from 'react';
import { View, StyleSheet } from 'react-native';
import { useNow } from '#/platform/clock';
import { isNoStop, leaveButton } from '#/platform/focus/focus';
import { ErrorState, ErrorText, Sheet, Skeleton, Text, Button, Card, Icon, IconButton, Pressable, WithEnd } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import { dayAndTime } from '../conversations/texts';
import type { Message } from '../messages/types';
import { ownPins, PIN_LIMIT } from './rules';
import type { ThreadPins } from './use-thread-pins';

type Props = { pins: ThreadPins; onJump: (pin: Message) => void };

/** All pinned messages. Whoever may pin also puts them in order. */
export function PinsSheet({ pins, onJump }: Props) {
  const { list, canEdit, error } = pins;
  const own = ownPins(list ?? []);
  return (
    <Sheet
      open={pins.isListOpen}
      onClose={() => pins.setListOpen(false)}
      full
      title="Przypięte"
      subtitle={
        canEdit ? `${own.length} z ${PIN_LIMIT} · kolejność jak na pasku` : 'Wiadomości wyróżnione w tej rozmowie'
      }
    >
      <View style={{ gap: space.sm }}>
        {pins.isLoading && <Skeleton rows={3} height={72} />}
        {pins.hasFailed && (
          <ErrorState compact message="Nie udało się pobrać przypiętych wiadomości." onRetry={pins.refetch} />
        )}
        {list?.length === 0 && (
          <Text tone="muted" align="center">
            Brak przypiętych wiadomości.
          </Text>
        )}
        <ErrorText live>{error}</ErrorText>
        {list?.map((pin) => (
          <PinCard key={pin.id} pin={pin} place={own.indexOf(pin)} count={own.length} pins={pins} onJump={onJump} />
        ))}
      </View>
    </Sheet>
  );
}

type PinCardProps = {
  pin: Message;
  /** Among the conversation's own pins; negative for one of a channel. */
  place: number;
  count: number;
  pins: ThreadPins;
  onJump: (pin: Message) => void;
};

function PinCard({ pin, place, count, pins, onJump }: PinCardProps) {
  const { c } = useTheme();
  const { id, senderName, body, sentAt, viaConversationId, viaTitle } = pin;
  const sender = senderName || 'Wiadomość';
  const when = dayAndTime(sentAt, useNow());
  const text = body || 'Załącznik';
  const buttons = useRef<ComponentRef<typeof View>>(null);
  const move = (step: number) => {
    pins.move(id, step);
    // At the end of the list the pressed button is of no more use.
    const isAtEnd = place + step === 0 || place + step === count - 1;
    if (isAtEnd) leaveButton(buttons.current);
  };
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
          <WithEnd
            end={
              <Text variant="caption" tone="muted3">
                {when}
              </Text>
            }
            style={styles.sender}
          >
            <Text variant="caption" tone="muted" numberOfLines={1}>
              {viaTitle ? `Ogłoszenie · ${viaTitle}` : sender}
            </Text>
          </WithEnd>
        </View>
        <Text numberOfLines={4}>{text}</Text>
      </Pressable>
      {pins.canEdit && viaConversationId && (
        <Text variant="caption" tone="muted">
          Przypięte w kanale — zmienisz to w kanale.
        </Text>
      )}
      {pins.canEdit && !viaConversationId && (
        <View ref={buttons} {...isNoStop} style={styles.row}>
          <IconButton icon="chevronUp" label="Przesuń wyżej" disabled={place === 0} onPress={() => move(-1)} />
          <IconButton icon="chevronDown" label="Przesuń niżej" disabled={place === count - 1} onPress={() => move(1)} />
          <View style={styles.gap} />
          <Button
            size="sm"
            variant="ghost"
            icon="pinOff"
            label="Odepnij"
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
