import { StyleSheet, View } from 'react-native';
import { useStore } from '#/api/store';
import type { Person } from '#/live/media/people';
import type { MediaRoom } from '#/live/media/room';
import { ToolBtn } from './ToolBtn';

type ToolbarProps = {
  media: MediaRoom;
  me?: Person;
  /** Stands at the side of a low window. */
  upright: boolean;
  isChatOpen: boolean;
  onChat: () => void;
  onMore: () => void;
  onLeave: () => void;
};

export function Toolbar({ media: { devices }, me, upright, isChatOpen, onChat, onMore, onLeave }: ToolbarProps) {
  const { speaker } = useStore(devices.state);
  const isHeard = me?.isMicrophoneOn ?? false;
  const isSeen = Boolean(me?.camera);
  return (
    <View role="toolbar" aria-label="Rozmowa" style={upright ? styles.column : styles.row}>
      <ToolBtn
        icon={isHeard ? 'mic' : 'micOff'}
        label="Mikrofon"
        toggle
        active={isHeard}
        bare={upright}
        onPress={() => void devices.setMicrophone(!isHeard)}
      />
      <ToolBtn
        icon="video"
        label="Kamera"
        toggle
        active={isSeen}
        bare={upright}
        onPress={() => void devices.setCamera(!isSeen)}
      />
      <ToolBtn
        icon={speaker ? 'speaker' : 'headphones'}
        label="Głośnik"
        toggle
        active={speaker}
        bare={upright}
        onPress={devices.toggleSpeaker}
      />
      <ToolBtn icon="message" label="Czat" active={isChatOpen} bare={upright} onPress={onChat} />
      <ToolBtn icon="more" label="Więcej" bare={upright} onPress={onMore} />
      <ToolBtn icon="x" label="Opuść" danger bare={upright} onPress={onLeave} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { width: '100%', maxWidth: 520, alignSelf: 'center', flexDirection: 'row', justifyContent: 'space-evenly' },
  column: { justifyContent: 'space-evenly' },
});
