import { View } from 'react-native';
import { useEnterRoom } from '#/live/session/queries';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { Button, ErrorText } from '#/ui';

type Props = { lesson: ScheduledLesson; onPress: () => void; onEntered: () => void };

/** The way into the lesson's video room. The sheet stays until the call has opened, to say so if it can't. */
export function RoomButton({ lesson, onPress, onEntered }: Props) {
  const { enter, pending, error } = useEnterRoom();
  const press = async () => {
    onPress();
    if (await enter(lesson)) onEntered();
  };
  return (
    <View style={{ gap: 6 }}>
      <Button
        label="Otwórz pokój"
        variant="primary"
        size="lg"
        icon="video"
        block
        loading={pending}
        onPress={() => void press()}
      />
      <ErrorText>{error}</ErrorText>
    </View>
  );
}
