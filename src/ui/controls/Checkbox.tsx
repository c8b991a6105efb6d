import { StyleSheet, View } from 'react-native';
import { useIsSending } from '../form';
import { Icon } from '../icons/Icon';
import { radius, useTheme } from '../theme';
import { Pressable } from './Pressable';

type CheckboxProps = {
  checked: boolean;
  /** What a screen reader says; the row beside the box shows it. */
  label: string;
  onPress: () => void;
};

/** Picks one row of many. Wider than it looks, so that a thumb hits it. */
export function Checkbox({ checked, label, onPress }: CheckboxProps) {
  const isSending = useIsSending();
  return (
    <Pressable
      role="checkbox"
      aria-label={label}
      aria-checked={checked}
      aria-disabled={isSending}
      disabled={isSending}
      onPress={onPress}
      style={[styles.reach, isSending && { opacity: 0.6 }]}
    >
      <CheckMark checked={checked} />
    </Pressable>
  );
}

/** The box alone, for a row that is picked as a whole. */
export function CheckMark({ checked }: Pick<CheckboxProps, 'checked'>) {
  const { c } = useTheme();
  return (
    <View
      style={[styles.box, { borderColor: checked ? c.limeBd : c.border2, backgroundColor: checked ? c.lime : c.bg }]}
    >
      {checked && <Icon name="check" size={14} strokeWidth={3} color={c.limeInk} />}
    </View>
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
