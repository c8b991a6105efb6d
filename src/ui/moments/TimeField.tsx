import { hhmm } from '../dates';
import type { Named } from '../named';
import { MomentField } from './MomentField';
import { minuteOf } from './rules';

type TimeFieldProps = Named & {
  /** Minutes since midnight; 1440 is the end of the day, 24:00. */
  minutes: number;
  onChange: (minutes: number) => void;
  step?: number;
  max?: number;
  disabled?: boolean;
};

export function TimeField({ minutes, onChange, step = 15, max, disabled, accessibilityLabel }: TimeFieldProps) {
  const text = hhmm(minutes);
  return (
    <MomentField
      mode="time"
      text={text}
      weight={600}
      value={new Date(2000, 0, 1, 0, minutes)}
      onPick={(picked) => onChange(minuteOf(picked, step, max))}
      disabled={disabled}
      aria-label={accessibilityLabel ? `${accessibilityLabel}: ${text}` : text}
      style={{ minWidth: 76, justifyContent: 'center' }}
    />
  );
}
