import { StyleSheet, View } from 'react-native';
import { fmtTime } from '../dates';
import { space } from '../theme';
import { DateField } from './DateField';
import { MomentField } from './MomentField';
import { withTime } from './rules';

type DateTimeFieldProps = {
  value: Date;
  onChange: (value: Date) => void;
  minuteStep?: number;
  /** The earliest moment on offer. The result of a pick may still lie before it. */
  minimumDate?: Date;
};

export function DateTimeField({ value, onChange, minuteStep = 5, minimumDate }: DateTimeFieldProps) {
  const time = fmtTime(value);
  return (
    <View style={styles.fields}>
      <DateField value={value} minimumDate={minimumDate} onChange={onChange} style={styles.day} />
      <MomentField
        mode="time"
        icon="clock"
        text={time}
        value={value}
        minimumDate={minimumDate}
        onPick={(picked) => onChange(withTime(value, picked, minuteStep))}
        aria-label={`Godzina: ${time}`}
        accessibilityHint="Zmień godzinę"
        style={styles.time}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  // In large type the time goes below the day.
  fields: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  day: { flexGrow: 1.4, flexBasis: 'auto' },
  time: { flexGrow: 1, flexBasis: 'auto' },
});
