import { View } from 'react-native';
import { ErrorState, ErrorText, Sheet, Skeleton, Text } from '#/ui';
import { space } from '#/ui/theme';
import type { Message } from '../messages/types';
import { PinCard } from './PinCard';
import { ownPins, PIN_LIMIT } from './rules';
import type { ThreadPins } from './use-thread-pins';

type Props = { pins: ThreadPins; onJump: (pin: Message) => void };

/** All pinned messages. Who may pin also puts them in order. */
export function PinsSheet({ pins, onJump }: Props) {
  const { list, canEdit, error } = pins;
  const own = ownPins(list ?? []);
  return (
    <Sheet
      open={pins.isListOpen}
      onClose={() => pins.setListOpen(false)}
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
