import { View } from 'react-native';
import { fmtTime } from '../dates';
import { space } from '../theme';
import { DateField } from './DateField';
import { withTime } from './moment-rules';
import { MomentField } from './MomentField';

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
    <View style={{ flexDirection: 'row', gap: space.sm }}>
      <DateField value={value} minimumDate={minimumDate} onChange={onChange} style={{ flex: 1.4 }} />
      <MomentField
        mode="time"
        icon="clock"
        text={time}
        value={value}
        minimumDate={minimumDate}
        onPick={(picked) => onChange(withTime(value, picked, minuteStep))}
        aria-label={`Godzina: ${time}`}
        accessibilityHint="Zmień godzinę"
        style={{ flex: 1 }}
      />
    </View>
  );
}
