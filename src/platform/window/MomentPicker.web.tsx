import { useLayoutEffect, useRef, type ChangeEvent } from 'react';
import { View } from 'react-native';
import './MomentPicker.css';
import type { MomentPickerProps } from './MomentPicker';

/** The calendar and clock of this device, as 2026-03-05T08:05:00.000Z. */
const localIso = (at: Date) => new Date(at.getTime() - at.getTimezoneOffset() * 60_000).toISOString();
const write = {
  date: (at: Date) => localIso(at).slice(0, 10),
  time: (at: Date) => localIso(at).slice(11, 16),
};

// The browser's own field lies unseen over the button's face: it opens the browser's picker, takes typed digits, and
// never shows the date in the order of the browser's language.
export const MomentPicker: typeof import('./MomentPicker').MomentPicker = ({
  mode,
  value,
  onPick,
  minimumDate,
  disabled,
  'aria-label': label,
  accessibilityHint,
  style,
  children,
}: MomentPickerProps) => {
  const input = useRef<HTMLInputElement>(null);
  const text = write[mode](value);

  // While someone types, the field keeps its digits, even if the caller rounds the time they make so far.
  const refresh = () => {
    if (input.current) input.current.value = text;
  };
  useLayoutEffect(() => {
    if (document.activeElement !== input.current) refresh();
  });

  const pick = ({ target }: ChangeEvent<HTMLInputElement>) => {
    const [first = 0, second = 0, day = 1] = target.value.split(/[-:]/).map(Number);
    if (mode === 'time' && target.value) onPick(new Date(2000, 0, 1, first, second));
    // A year being typed begins as 0002.
    if (mode === 'date' && first >= 1000) onPick(new Date(first, second - 1, day));
  };

  return (
    <View role="group" aria-disabled={disabled} style={style}>
      {children}
      <input
        ref={input}
        className="moment-picker"
        type={mode}
        defaultValue={text}
        min={mode === 'date' && minimumDate ? write.date(minimumDate) : undefined}
        disabled={disabled}
        aria-label={label}
        title={accessibilityHint}
        onChange={pick}
        onBlur={refresh}
        onClick={() => input.current?.showPicker()}
      />
    </View>
  );
};
