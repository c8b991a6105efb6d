import { StyleSheet, View } from 'react-native';
import { MomentPicker } from '../platform/MomentPicker';
import { DateField } from './DateField';
import { fmtTime } from './dates';
import { Icon } from './Icon';
import { withTime } from './moment-rules';
import { Text } from './Text';
import { height, radius, space, useTheme } from './theme';

export type DateTimeFieldProps = {
  value: Date;
  onChange: (value: Date) => void;
  minuteStep?: number;
  /** The earliest moment on offer. The result of a pick may still lie before it. */
  minimumDate?: Date;
};

export function DateTimeField({ value, onChange, minuteStep = 5, minimumDate }: DateTimeFieldProps) {
  const { c } = useTheme();
  const time = fmtTime(value);

  return (
    <View style={styles.row}>
      <DateField value={value} minimumDate={minimumDate} onChange={onChange} style={{ flex: 1.4 }} />
      <MomentPicker
        mode="time"
        value={value}
        minimumDate={minimumDate}
        onPick={(picked) => onChange(withTime(value, picked, minuteStep))}
        aria-label={`Godzina: ${time}`}
        accessibilityHint="Zmień godzinę"
        style={[styles.button, { borderColor: c.border, backgroundColor: c.fill }]}
      >
        <Icon name="clock" size={15} color={c.muted2} />
        <Text weight={500}>{time}</Text>
      </MomentPicker>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: space.sm },
  button: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    minHeight: height.field,
    paddingHorizontal: 11,
    borderWidth: 1,
    borderRadius: radius.field,
  },
});
