import { ActivityIndicator, StyleSheet } from 'react-native';
import { haptic } from '#/platform/touch/haptics';
import { Icon, Pressable, Text, type GlyphName } from '#/ui';
import type { Named } from '#/ui/named';
import { height, radius, space, useTheme, type ColorKey } from '#/ui/theme';

const LOOKS = {
  lime: { bg: 'lime', fg: 'limeInk', held: 'limeH', border: 'limeBd' },
  iris: { bg: 'lesBg', fg: 'lesFg', held: 'lesBg', border: 'lesBd' },
} satisfies Record<string, Record<string, ColorKey>>;

type PracticeButtonProps = Named & {
  label: string;
  icon: GlyphName;
  onPress: () => void;
  tone?: keyof typeof LOOKS;
  busy?: boolean;
  disabled?: boolean;
};

/** The way into learning. A screen has one, for what is best done next. */
export function PracticeButton({
  label,
  icon,
  onPress,
  tone = 'lime',
  accessibilityLabel = label,
  busy = false,
  disabled = false,
}: PracticeButtonProps) {
  const { c } = useTheme();
  const look = LOOKS[tone];
  const ink = c[look.fg];
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel}
      aria-busy={busy}
      aria-disabled={disabled}
      disabled={disabled}
      // While it is busy it keeps the focus, and its full colour.
      onPress={() => {
        if (busy) return;
        haptic.light();
        onPress();
      }}
      style={({ pressed }) => [
        styles.button,
        {
          backgroundColor: c[pressed ? look.held : look.bg],
          borderColor: c[look.border],
          // The edge that a raised button stands on; it sinks under the finger.
          boxShadow: `inset 0 ${pressed ? -1 : -3}px 0 ${c.limeTint}`,
        },
        disabled && { opacity: 0.55 },
      ]}
    >
      {busy ? (
        <ActivityIndicator size={19} color={ink} aria-hidden />
      ) : (
        <Icon name={icon} size={19} strokeWidth={2.2} color={ink} />
      )}
      <Text
        variant="row"
        weight={600}
        tone="inherit"
        align="center"
        numberOfLines={3}
        style={[styles.label, { color: ink }]}
      >
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.sm,
    minHeight: height.btnLg,
    paddingVertical: 10,
    paddingHorizontal: space.lg,
    borderWidth: 1,
    borderRadius: radius.bubble,
  },
  label: { flexShrink: 1 },
});
