import { StyleSheet, View } from 'react-native';
import { useStore } from '#/api/store';
import { Icon, Pressable, Text, type GlyphName } from '#/ui';
import { roomPalette } from '#/ui/theme';
import type { Person } from '../media/people';
import type { MediaRoom } from '../media/room';

type ToolBtnProps = {
  icon: GlyphName;
  label: string;
  active?: boolean;
  danger?: boolean;
  /** It switches something on and off. */
  toggle?: boolean;
  /** Without a visible label, which screen readers still read. */
  bare?: boolean;
  onPress: () => void;
};

function look({ danger, active }: Pick<ToolBtnProps, 'danger' | 'active'>) {
  if (danger) return { bg: roomPalette.dangerBg, border: roomPalette.dangerBd, fg: roomPalette.danger };
  if (active) return { bg: roomPalette.lime, border: roomPalette.lime, fg: roomPalette.limeInk };
  return { bg: roomPalette.tool, border: roomPalette.toolBorder, fg: roomPalette.text };
}

function ToolBtn({ icon, label, active = false, danger, toggle, bare, onPress }: ToolBtnProps) {
  const { bg, border, fg } = look({ danger, active });
  return (
    <Pressable
      role={toggle ? 'switch' : 'button'}
      aria-label={label}
      aria-checked={toggle ? active : undefined}
      accessibilityState={toggle ? undefined : { selected: active }}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && { opacity: 0.7 }]}
    >
      <View style={[styles.circle, { backgroundColor: bg, borderColor: border }]}>
        <Icon name={icon} size={20} strokeWidth={2} color={fg} />
      </View>
      {!bare && (
        <Text variant="micro" tone="inherit" numberOfLines={1} maxFontSizeMultiplier={1.1} style={styles.label}>
          {label}
        </Text>
      )}
    </Pressable>
  );
}

type ToolbarProps = {
  media: MediaRoom;
  me?: Person;
  /** In a column, for windows that are low. */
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
  button: { minWidth: 52, minHeight: 48, alignItems: 'center', justifyContent: 'center', gap: 4 },
  circle: { width: 46, height: 46, alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderRadius: 23 },
  label: { color: roomPalette.text2 },
});
