import { StyleSheet } from 'react-native';
import { Icon, Pressable, Text, type GlyphName } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';

type DeviceTileProps = { icon: GlyphName; caption: string; on: boolean; onPress: () => void };

export function DeviceTile({ icon, caption, on, onPress }: DeviceTileProps) {
  const { c } = useTheme();
  return (
    <Pressable
      role="switch"
      aria-checked={on}
      aria-label={caption}
      onPress={onPress}
      style={({ pressed }) => [
        styles.tile,
        { borderColor: on ? c.lesBd : c.border, backgroundColor: on ? c.infoBg : c.fill },
        pressed && { backgroundColor: c.hover },
      ]}
    >
      <Icon name={icon} size={22} strokeWidth={2} color={on ? c.text : c.muted3} />
      <Text variant="label" tone={on ? 'text' : 'muted3'} align="center">
        {caption}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tile: {
    flex: 1,
    minWidth: 76,
    minHeight: 76,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    padding: space.sm,
    borderWidth: 1,
    borderRadius: radius.card,
  },
});
