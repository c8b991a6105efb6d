import { View } from 'react-native';
import { useEnterRoom } from '#/live/queries';
import { Button, ErrorText } from '#/ui';
import type { LessonSheetState } from '../sheet';

type Props = { sheet: LessonSheetState; onEntered: () => void };

/** The way into the lesson's video room. The sheet stays until the call has opened, to say so if it can't. */
export function RoomButton({ sheet: { lesson, write, leave }, onEntered }: Props) {
  const { enter, pending, error } = useEnterRoom();
  const open = async () => {
    if (await enter(lesson)) onEntered();
  };
  const press = () => {
    write.clearProblem();
    leave(() => void open());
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
        disabled={write.busy !== null}
        onPress={press}
      />
      <ErrorText>{error}</ErrorText>
    </View>
  );
}
