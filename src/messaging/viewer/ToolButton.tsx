import { ActivityIndicator, StyleSheet } from 'react-native';
import { Icon, Pressable, Text, type GlyphName } from '#/ui';
import { roomPalette, space } from '#/ui/theme';

type Props = {
  icon: GlyphName;
  /** What a screen reader says. */
  label: string;
  text?: string;
  isBusy?: boolean;
  /** For a button whose label changes with each press. */
  quickTaps?: string;
  onPress: () => void;
};

/** A round control over a picture, or a pill with a text. */
export const ToolButton = ({ icon, label, text, isBusy = false, quickTaps, onPress }: Props) => (
  <Pressable
    role="button"
    aria-label={label}
    aria-busy={isBusy}
    disabled={isBusy}
    hitSlop={4}
    quickTaps={quickTaps}
    onPress={onPress}
    style={[styles.button, text ? styles.pill : styles.round]}
  >
    {isBusy ? (
      <ActivityIndicator size={18} color={roomPalette.text} aria-hidden />
    ) : (
      <Icon name={icon} size={20} strokeWidth={2} color={roomPalette.text} />
    )}
    {text && (
      <Text variant="row" weight={600} tone="inherit" style={{ color: roomPalette.text }}>
        {text}
      </Text>
    )}
  </Pressable>
);

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.sm,
    minHeight: 44,
    borderRadius: 22,
    backgroundColor: roomPalette.tool,
  },
  round: { width: 44 },
  pill: { paddingHorizontal: 18, borderWidth: 1, borderColor: roomPalette.toolBorder },
});
