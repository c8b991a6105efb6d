import { StyleSheet, View } from 'react-native';
import { Pressable } from './Pressable';
import { Icon } from './Icon';
import { radius, useTheme } from './theme';

type CheckboxProps = {
  checked: boolean;
  /** What a screen reader says; the row beside the box shows it. */
  label: string;
  onPress: () => void;
};

/** Picks one row of many. Wider than it looks, so that a thumb hits it. */
export function Checkbox({ checked, label, onPress }: CheckboxProps) {
  const { c } = useTheme();
  return (
    <Pressable role="checkbox" aria-label={label} aria-checked={checked} onPress={onPress} style={styles.reach}>
      <View
        style={[styles.box, { borderColor: checked ? c.limeBd : c.border2, backgroundColor: checked ? c.lime : c.bg }]}
      >
        {checked && <Icon name="check" size={14} strokeWidth={3} color={c.limeInk} />}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  reach: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  box: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: radius.badge,
  },
});
