import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { MomentPicker } from '../platform/MomentPicker';
import { fmtDayShort } from './dates';
import { Icon } from './Icon';
import { withDay } from './moment-rules';
import { Text } from './Text';
import { height, radius, space, useTheme } from './theme';

export type DateFieldProps = {
  /** A pick changes its day and keeps its time of day. */
  value: Date;
  onChange: (value: Date) => void;
  minimumDate?: Date;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
};

export function DateField({ value, onChange, minimumDate, accessibilityLabel = 'Dzień', style }: DateFieldProps) {
  const { c } = useTheme();
  const day = fmtDayShort(value);
  return (
    <MomentPicker
      mode="date"
      value={value}
      minimumDate={minimumDate}
      onPick={(picked) => onChange(withDay(value, picked))}
      aria-label={`${accessibilityLabel}: ${day}`}
      accessibilityHint="Zmień dzień"
      style={[styles.field, { borderColor: c.border, backgroundColor: c.fill }, style]}
    >
      <Icon name="calendar" size={15} color={c.muted2} />
      <Text weight={500}>{day}</Text>
    </MomentPicker>
  );
}

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    minHeight: height.field,
    paddingHorizontal: 11,
    borderWidth: 1,
    borderRadius: radius.field,
  },
});
