import { StyleSheet, View } from 'react-native';
import { ChoiceChip, Labeled } from '../../ui';
import { space } from '../../ui/theme';

type Props = {
  label: string;
  items: readonly { id: string; label: string }[];
  value: string;
  onChange: (id: string) => void;
};

/** One choice out of a few that don't fit on one line. */
export function ChipField({ label, items, value, onChange }: Props) {
  return (
    <Labeled label={label}>
      <View role="toolbar" aria-label={label} style={styles.chips}>
        {items.map((item) => (
          <ChoiceChip key={item.id} label={item.label} selected={item.id === value} onPress={() => onChange(item.id)} />
        ))}
      </View>
    </Labeled>
  );
}

const styles = StyleSheet.create({ chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm } });
