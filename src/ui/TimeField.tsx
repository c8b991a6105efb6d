import { StyleSheet } from 'react-native';
import { MomentPicker } from '../platform/MomentPicker';
import { hhmm } from './dates';
import { minuteOf } from './moment-rules';
import { Text } from './Text';
import { height, radius, useTheme } from './theme';

export type TimeFieldProps = {
  /** Minutes since midnight; 1440 is the end of the day, 24:00. */
  minutes: number;
  onChange: (minutes: number) => void;
  step?: number;
  max?: number;
  disabled?: boolean;
  accessibilityLabel?: string;
};

export function TimeField({ minutes, onChange, step = 15, max, disabled, accessibilityLabel }: TimeFieldProps) {
  const { c } = useTheme();
  const text = hhmm(minutes);
  return (
    <MomentPicker
      mode="time"
      value={new Date(2000, 0, 1, 0, minutes)}
      onPick={(picked) => onChange(minuteOf(picked, step, max))}
      disabled={disabled}
      aria-label={accessibilityLabel ? `${accessibilityLabel}: ${text}` : text}
      style={[styles.field, { borderColor: c.border, backgroundColor: c.fill }, disabled && { opacity: 0.55 }]}
    >
      <Text weight={600}>{text}</Text>
    </MomentPicker>
  );
}

const styles = StyleSheet.create({
  field: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 76,
    minHeight: height.field,
    paddingHorizontal: 11,
    borderWidth: 1,
    borderRadius: radius.field,
  },
});
