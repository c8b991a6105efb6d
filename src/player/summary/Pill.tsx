import { StyleSheet, View } from 'react-native';
import { Text } from '#/ui';
import { useTheme } from '#/ui/theme';

const LOOKS = {
  ok: ['okBg', 'okFg'],
  bad: ['dangerBg', 'dangerFg'],
  neutral: ['fill', 'text2'],
} as const;

export function Pill({ label, tone = 'neutral' }: { label: string; tone?: keyof typeof LOOKS }) {
  const { c } = useTheme();
  const [bg, fg] = LOOKS[tone];
  return (
    <View style={[styles.pill, { backgroundColor: c[bg] }]}>
      <Text variant="caption" weight={700} tone="inherit" style={{ color: c[fg] }}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: { minHeight: 28, justifyContent: 'center', paddingVertical: 4, paddingHorizontal: 12, borderRadius: 14 },
});
