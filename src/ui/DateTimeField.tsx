import { StyleSheet, View } from 'react-native';
import { MomentPicker } from '../platform/MomentPicker';
import { fmtDayShort, fmtTime } from './dates';
import { Icon } from './Icon';
import { withDay, withTime } from './moment-rules';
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
  const day = fmtDayShort(value);
  const time = fmtTime(value);
  const button = [styles.button, { borderColor: c.border, backgroundColor: c.fill }];

  return (
    <View style={styles.row}>
      <MomentPicker
        mode="date"
        value={value}
        minimumDate={minimumDate}
        onPick={(picked) => onChange(withDay(value, picked))}
        aria-label={`Dzień: ${day}`}
        accessibilityHint="Zmień dzień"
        style={[button, { flex: 1.4 }]}
      >
        <Icon name="calendar" size={15} color={c.muted2} />
        <Text weight={500}>{day}</Text>
      </MomentPicker>
      <MomentPicker
        mode="time"
        value={value}
        minimumDate={minimumDate}
        onPick={(picked) => onChange(withTime(value, picked, minuteStep))}
        aria-label={`Godzina: ${time}`}
        accessibilityHint="Zmień godzinę"
        style={[button, { flex: 1 }]}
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
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    minHeight: height.field,
    paddingHorizontal: 11,
    borderWidth: 1,
    borderRadius: radius.field,
  },
});
