import { StyleSheet } from 'react-native';
import { Icon, Pressable } from '#/ui';
import { radius, useTheme } from '#/ui/theme';

type Props = {
  onPress: () => void;
  /** Shown only while the field beside it has the focus, so the Tab key skips it. */
  passing?: boolean;
};

export function BackspaceKey({ onPress, passing = false }: Props) {
  const { c } = useTheme();
  return (
    <Pressable
      quickTaps="emoji"
      role="button"
      aria-label="Usuń znak"
      hitSlop={4}
      tabIndex={passing ? -1 : 0}
      onPress={onPress}
      style={({ pressed }) => [styles.key, { backgroundColor: pressed ? c.hover : c.fill }]}
    >
      <Icon name="backspace" size={20} strokeWidth={1.9} color={c.text2} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  key: { width: 44, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: radius.field },
});
