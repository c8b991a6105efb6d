import { Platform, StyleSheet, Switch as NativeSwitch, View } from 'react-native';
import { haptic } from '#/platform/touch/haptics';
import { useIsSending } from '../form';
import { Icon } from '../icons/Icon';
import type { Named } from '../named';
import { Text } from '../text/Text';
import { space, useTheme } from '../theme';
import { Pressable } from './Pressable';

type SwitchProps = Named & {
  value: boolean;
  onChange: (value: boolean) => void;
  label: string;
  disabled?: boolean;
  /** Its state follows from something else: a lock says that it can't be changed. */
  locked?: boolean;
  /** Hides the label but keeps it for screen readers. */
  hideLabel?: boolean;
};

/** The whole row is the control; the system's switch in it only shows the state. */
export function Switch({
  value,
  onChange,
  label,
  locked = false,
  disabled: isOff = locked,
  hideLabel,
  accessibilityLabel,
}: SwitchProps) {
  const { c } = useTheme();
  const disabled = useIsSending() || isOff;
  // Larger than the track, it must stand out from the page too.
  const thumb = value ? c.textHi : c.muted2;
  return (
    <Pressable
      role="switch"
      aria-label={accessibilityLabel ?? label}
      aria-checked={value}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={() => {
        haptic.select();
        onChange(!value);
      }}
      style={[styles.row, disabled && { opacity: 0.55 }]}
    >
      <View aria-hidden importantForAccessibility="no-hide-descendants" style={styles.mark}>
        <NativeSwitch
          value={value}
          trackColor={{ true: c.lime, false: c.border2 }}
          thumbColor={thumb}
          // The browser's one takes the focus unless it is disabled, and has a property of its own for the thumb when
          // on.
          disabled={Platform.OS === 'web'}
          {...{ activeThumbColor: thumb }}
        />
      </View>
      {!hideLabel && <Text style={styles.label}>{label}</Text>}
      {locked && <Icon name="lock" size={14} strokeWidth={2} color={c.text} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.sm, minHeight: 44 },
  mark: { pointerEvents: 'none' },
  label: { flexShrink: 1 },
});
