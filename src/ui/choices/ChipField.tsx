import { StyleSheet, View } from 'react-native';
import { Labeled } from '../controls/Labeled';
import type { Named } from '../named';
import { space } from '../theme';
import { ChoiceChip } from './ChoiceChip';

type ChipFieldProps<Id> = {
  label: string;
  items: readonly ({ id: Id; label: string } & Named)[];
  /** The chosen one, if any is. */
  value?: Id;
  onChange: (id: Id) => void;
};

/** One choice out of a few that don't fit on one line. */
export function ChipField<Id extends string | number | boolean | null>(props: ChipFieldProps<Id>) {
  const { label, items, value, onChange } = props;
  return (
    <Labeled label={label}>
      <View role="toolbar" aria-label={label} style={styles.chips}>
        {items.map((item) => (
          <ChoiceChip
            key={String(item.id)}
            label={item.label}
            accessibilityLabel={item.accessibilityLabel}
            selected={item.id === value}
            onPress={() => onChange(item.id)}
          />
        ))}
      </View>
    </Labeled>
  );
}

const styles = StyleSheet.create({ chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm } });
