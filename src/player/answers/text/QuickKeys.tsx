import { StyleSheet, View } from 'react-native';
import { haptic } from '#/platform/touch/haptics';
import { Pressable, Text } from '#/ui';
import { radius, useTheme } from '#/ui/theme';

const KEYS = [
  { sign: ',', label: 'Przecinek', press: (text: string) => `${text},` },
  { sign: '−', label: 'Minus', press: (text: string) => (text.startsWith('-') ? text.slice(1) : `-${text}`) },
  { sign: '/', label: 'Ukośnik — ułamek', press: (text: string) => `${text}/` },
];

/** Signs of numbers that many a numeric keyboard lacks. */
export function QuickKeys({ onPress }: { onPress: (change: (text: string) => string) => void }) {
  const { c } = useTheme();
  return (
    <View role="group" aria-label="Szybkie znaki" style={styles.row}>
      {KEYS.map(({ sign, label, press }) => (
        <Pressable
          key={sign}
          role="button"
          aria-label={label}
          onPress={() => {
            haptic.select();
            onPress(press);
          }}
          style={({ pressed }) => [styles.key, { borderColor: c.border, backgroundColor: pressed ? c.hover : c.fill }]}
        >
          <Text weight={700} maxFontSizeMultiplier={1.4} style={styles.sign}>
            {sign}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  key: {
    minWidth: 56,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: radius.panel,
  },
  sign: { fontSize: 20, lineHeight: 24 },
});
