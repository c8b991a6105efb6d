import { StyleSheet } from 'react-native';
import { Pressable } from '#/ui';
import { useTheme } from '#/ui/theme';
import { FlagGlyph } from '../figures/glyphs';

/** Reports a fault in the question, once. */
export function FlagButton({ flagged, onPress }: { flagged: boolean; onPress: () => void }) {
  const { c } = useTheme();
  return (
    <Pressable
      role="button"
      aria-label={flagged ? 'Pytanie zgłoszone' : 'Zgłoś błąd w pytaniu'}
      disabled={flagged}
      hitSlop={6}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && { backgroundColor: c.hover }]}
    >
      <FlagGlyph size={17} color={flagged ? c.warnFg : c.muted3} filled={flagged} />
    </Pressable>
  );
}

const SIZE = 38;
const styles = StyleSheet.create({
  button: {
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: SIZE / 2,
    // The flag, not its invisible button, lines up with what stands around it.
    marginVertical: -SIZE / 4,
    marginRight: -SIZE / 4,
  },
});
