import { StyleSheet, View } from 'react-native';
import { ChoiceChip, Labeled } from '../../ui';

type Props<Id> = {
  label: string;
  options: readonly { id: Id; label: string }[];
  chosen: Id;
  onChoose: (id: Id) => void;
};

/** A field with one chip for each of a few options. */
export function Choices<Id extends string | number | boolean | null>({ label, options, chosen, onChoose }: Props<Id>) {
  return (
    <Labeled label={label}>
      <View style={styles.chips}>
        {options.map((option) => (
          <ChoiceChip
            key={String(option.id)}
            label={option.label}
            selected={option.id === chosen}
            onPress={() => onChoose(option.id)}
          />
        ))}
      </View>
    </Labeled>
  );
}

const styles = StyleSheet.create({ chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 } });
