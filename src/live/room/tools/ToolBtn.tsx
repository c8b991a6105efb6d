import { StyleSheet, View } from 'react-native';
import { Icon, Pressable, Text, type GlyphName } from '#/ui';
import { roomPalette } from '#/ui/theme';

type ToolBtnProps = {
  icon: GlyphName;
  label: string;
  active?: boolean;
  danger?: boolean;
  /** Switches something on and off, in place of opening or doing it. */
  toggle?: boolean;
  /** Where there is little room, the label is only read out. */
  bare?: boolean;
  onPress: () => void;
};

function look({ danger, active }: Pick<ToolBtnProps, 'danger' | 'active'>) {
  if (danger) return { bg: roomPalette.dangerBg, border: roomPalette.dangerBd, fg: roomPalette.danger };
  if (active) return { bg: roomPalette.lime, border: roomPalette.lime, fg: roomPalette.limeInk };
  return { bg: roomPalette.tool, border: roomPalette.toolBorder, fg: roomPalette.text };
}

export function ToolBtn({ icon, label, active = false, danger, toggle, bare, onPress }: ToolBtnProps) {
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
        <Text variant="micro" tone="inherit" numberOfLines={1} maxFontSizeMultiplier={1.2} style={styles.label}>
          {label}
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { minWidth: 52, minHeight: 48, alignItems: 'center', justifyContent: 'center', gap: 4 },
  circle: { width: 46, height: 46, alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderRadius: 23 },
  label: { color: roomPalette.text2 },
});
