import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Pressable } from '../touch/Pressable';

export type MomentPickerProps = {
  mode: 'date' | 'time';
  value: Date;
  /** Only the day of what is picked counts in "date", only its hour and minute in "time". */
  onPick: (picked: Date) => void;
  minimumDate?: Date;
  disabled?: boolean;
  'aria-label': string;
  accessibilityHint?: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** A button that lets the person pick with the system's own calendar or clock. */
export function MomentPicker({ mode, value, onPick, minimumDate, disabled = false, ...button }: MomentPickerProps) {
  const open = () =>
    DateTimePickerAndroid.open({
      mode,
      value,
      minimumDate,
      is24Hour: true,
      onValueChange: (_event, picked) => onPick(picked),
      onDismiss: () => {},
    });
  return <Pressable {...button} role="button" aria-disabled={disabled} disabled={disabled} onPress={open} />;
}
