import type { StyleProp, ViewStyle } from 'react-native';
import { fmtDayShort } from '../dates';
import type { Named } from '../named';
import { MomentField } from './MomentField';
import { withDay } from './rules';

type DateFieldProps = Named & {
  /** A pick changes its day and keeps its time of day. */
  value: Date;
  onChange: (value: Date) => void;
  minimumDate?: Date;
  style?: StyleProp<ViewStyle>;
};

export function DateField({ value, onChange, minimumDate, accessibilityLabel = 'Dzień', style }: DateFieldProps) {
  const day = fmtDayShort(value);
  return (
    <MomentField
      mode="date"
      icon="calendar"
      text={day}
      value={value}
      minimumDate={minimumDate}
      onPick={(picked) => onChange(withDay(value, picked))}
      aria-label={`${accessibilityLabel}: ${day}`}
      accessibilityHint="Zmień dzień"
      style={style}
    />
  );
}
