import { Platform, StyleSheet, View } from 'react-native';
import { useIsSending } from '../form';
import { useLatest } from '../latest';
import { Text } from '../text/Text';
import { height, radius, useTheme } from '../theme';
import { Pressable } from './Pressable';

type StepperProps = {
  value: number;
  onChange: (value: number) => void;
  min: number;
  max: number;
  step?: number;
  /** The unit, after the number. */
  suffix?: string;
  label?: string;
};

// Android reads the row as one control to swipe up and down on. In a browser such a control may hold no buttons.
const ONE_CONTROL = Platform.OS !== 'web';

export function Stepper({ value, onChange, min, max, step = 1, suffix, label }: StepperProps) {
  const { c } = useTheme();
  const text = suffix ? `${value} ${suffix}` : `${value}`;
  const latest = useLatest(value, onChange);
  // A stored value may lie beyond the limits: it too goes one step at a time.
  const lower = () => latest.set(Math.max(min, latest.now() - step));
  const raise = () => latest.set(Math.min(max, latest.now() + step));
  const isSending = useIsSending();
  const named = (action: string) => (label ? `${action}: ${label.toLowerCase()}` : action);

  return (
    <View
      accessible={ONE_CONTROL}
      accessibilityRole={ONE_CONTROL ? 'adjustable' : undefined}
      role={ONE_CONTROL ? undefined : 'group'}
      aria-label={label}
      accessibilityValue={{ text }}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) =>
        !isSending && (nativeEvent.actionName === 'increment' ? raise() : lower())
      }
      style={[styles.row, { borderColor: c.border, backgroundColor: c.fill }]}
    >
      <StepButton sign="−" label={named('Zmniejsz')} disabled={isSending || value <= min} onPress={lower} />
      <Text weight={600} align="center" aria-live={ONE_CONTROL ? undefined : 'polite'} style={styles.value}>
        {text}
      </Text>
      <StepButton sign="+" label={named('Zwiększ')} disabled={isSending || value >= max} onPress={raise} />
    </View>
  );
}

type StepButtonProps = { sign: string; label: string; disabled: boolean; onPress: () => void };

function StepButton({ sign, label, disabled, onPress }: StepButtonProps) {
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={[styles.button, disabled && { opacity: 0.4 }]}
    >
      <Text variant="section" weight={500}>
        {sign}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    borderWidth: 1,
    borderRadius: radius.field,
  },
  button: { width: 44, minHeight: height.field, alignItems: 'center', justifyContent: 'center' },
  value: { minWidth: 56 },
});
