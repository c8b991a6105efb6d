import { StyleSheet, View } from 'react-native';
import { Icon, Text, type GlyphName } from '#/ui';
import { radius, space, useTheme, type ColorKey } from '#/ui/theme';

const LOOKS = {
  warn: ['moveBg', 'warnBd', 'warnFg'],
  ok: ['okBg', 'okBd', 'okFg'],
  info: ['infoBg', 'infoBd', 'infoFg'],
} satisfies Record<string, [bg: ColorKey, border: ColorKey, ink: ColorKey]>;

type Props = { tone: keyof typeof LOOKS; icon: GlyphName; title: string; text?: string | null };

/** How a task stands, and what the teacher says of it. */
export function Callout({ tone, icon, title, text }: Props) {
  const { c } = useTheme();
  const [bg, border, ink] = LOOKS[tone];
  return (
    <View style={[styles.box, { backgroundColor: c[bg], borderColor: c[border] }]}>
      <View style={styles.icon}>
        <Icon name={icon} size={16} strokeWidth={2.2} color={c[ink]} />
      </View>
      <View style={styles.texts}>
        <Text weight={600} tone="inherit" style={{ color: c[ink] }}>
          {title}
        </Text>
        {text && <Text tone="text2">{text}</Text>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flexDirection: 'row', gap: space.sm, padding: space.md, borderWidth: 1, borderRadius: radius.panel },
  // Level with the title.
  icon: { height: 21, justifyContent: 'center' },
  texts: { flex: 1, gap: 2 },
});
