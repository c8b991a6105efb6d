import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { Pressable, Text } from '#/ui';
import { radius, useTheme } from '#/ui/theme';
import { useArrival } from '../pool';
import { BANK_COLORS, CorrectChip, gapStyles, valueStyle, type GapProps } from './look';
import { gapName, gapText } from './rules';

const VERDICTS = { ok: ', dobrze', bad: ', źle', empty: '', target: '', filled: '' };

/** A place for a word of the bank. */
export function BankGap({ gap, value, state, isCode, fix, disabled, onPress }: GapProps & { onPress: () => void }) {
  const { c } = useTheme();
  const { zoom } = useArrival();
  const [bg, border, color] = BANK_COLORS[state];
  const text = gapText(value, isCode);
  const hint = value ? 'Stuknij, żeby zdjąć słowo' : 'Stuknij, żeby wybrać tę lukę';
  return (
    <View style={gapStyles.row}>
      <Pressable
        role="button"
        aria-label={gapName(gap, text) + VERDICTS[state]}
        accessibilityHint={disabled ? undefined : hint}
        disabled={disabled}
        onPress={onPress}
        hitSlop={{ top: 6, bottom: 6, left: 2, right: 2 }}
        style={[
          styles.slot,
          isCode && styles.code,
          { borderColor: c[border], backgroundColor: c[bg] },
          state === 'empty' && styles.dashed,
        ]}
      >
        {value ? (
          <Animated.View key={value} entering={zoom}>
            <Text tone="inherit" style={[valueStyle(isCode), { color: c[color] }, state === 'bad' && gapStyles.struck]}>
              {text}
            </Text>
          </Animated.View>
        ) : (
          <Text variant="micro" tone="muted3">
            {gap + 1}
          </Text>
        )}
      </Pressable>
      <CorrectChip value={fix} isCode={isCode} />
    </View>
  );
}

const styles = StyleSheet.create({
  slot: {
    minWidth: 64,
    minHeight: 38,
    flexShrink: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderWidth: 2,
    borderRadius: radius.field,
  },
  code: { minWidth: 48, minHeight: 32 },
  dashed: { borderStyle: 'dashed' },
});
