import { StyleSheet, View } from 'react-native';
import { Pressable } from '../controls/Pressable';
import { height, radius, useTheme } from '../theme';
import { Icon, type GlyphName } from './Icon';

type IconButtonProps = {
  icon: GlyphName;
  /** What a screen reader says; nothing of it is drawn. */
  label: string;
  onPress?: () => void;
  /** Marks something new. */
  dot?: boolean;
  primary?: boolean;
  ghost?: boolean;
  size?: number;
  round?: boolean;
  disabled?: boolean;
};

export function IconButton({
  icon,
  label,
  onPress,
  dot,
  primary: isPrimary,
  ghost,
  size = height.iconBtn,
  round,
  disabled = false,
}: IconButtonProps) {
  const { c } = useTheme();
  const primary = isPrimary && !disabled;
  const outlined = !isPrimary && !ghost;
  const idle = primary ? c.lime : ghost ? 'transparent' : c.fill;
  const held = primary ? c.limeH : c.hover;

  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      hitSlop={4}
      style={({ pressed }) => [
        styles.square,
        { width: size, height: size, backgroundColor: pressed ? held : idle },
        outlined && { borderWidth: 1, borderColor: c.border },
        round && { borderRadius: size / 2 },
      ]}
    >
      <Icon name={icon} size={20} strokeWidth={2} color={primary ? c.limeInk : disabled ? c.muted3 : c.text} />
      {dot && (
        <View
          style={[
            styles.dot,
            primary
              ? { backgroundColor: c.limeInk, borderColor: c.lime }
              : { backgroundColor: c.lime, borderColor: c.fill },
          ]}
        />
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  square: { alignItems: 'center', justifyContent: 'center', borderRadius: radius.panel },
  // 8 across, 8 from the top and 9 from the right, with its ring around it.
  dot: { position: 'absolute', top: 6, right: 7, width: 12, height: 12, borderRadius: 6, borderWidth: 2 },
});
