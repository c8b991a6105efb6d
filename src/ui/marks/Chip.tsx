import { StyleSheet, View } from 'react-native';
import { Icon, type GlyphName } from '../icons/Icon';
import { Text } from '../text/Text';
import { height, radius, useTheme, type ColorKey } from '../theme';

type Look = { bg?: ColorKey; fg: ColorKey; border: ColorKey };

const LOOKS = {
  neutral: { bg: 'fill', fg: 'text2', border: 'border' },
  muted: { fg: 'muted2', border: 'border' },
  info: { bg: 'infoBg', fg: 'infoFg', border: 'infoBd' },
  lime: { bg: 'lime', fg: 'limeInk', border: 'lime' },
  warn: { bg: 'warnBg', fg: 'warnFg', border: 'warnBd' },
  danger: { bg: 'dangerBg', fg: 'dangerFg', border: 'dangerBd' },
  positive: { bg: 'band', fg: 'bandFg', border: 'band' },
  ok: { bg: 'okBg', fg: 'okFg', border: 'okBd' },
  pend: { bg: 'pendBg', fg: 'pendFg', border: 'pendBd' },
} satisfies Record<string, Look>;

export type ChipTone = keyof typeof LOOKS;

type ChipProps = {
  label: string;
  tone?: ChipTone;
  /** For a state that waits for the reader, or is happening now. */
  dot?: boolean;
  icon?: GlyphName;
};

export function Chip({ label, tone = 'neutral', dot, icon }: ChipProps) {
  const { c } = useTheme();
  const { bg, fg, border }: Look = LOOKS[tone] ?? LOOKS.neutral;
  return (
    <View style={styles.place}>
      <View style={[styles.chip, { backgroundColor: bg && c[bg], borderColor: c[border] }]}>
        {dot && <View style={[styles.dot, { backgroundColor: c[fg] }]} />}
        {icon && <Icon name={icon} size={12} strokeWidth={2} color={c[fg]} />}
        <Text variant="label" tone="inherit" style={{ color: c[fg], flexShrink: 1 }}>
          {label}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // Takes the stretching of a column on itself, and lets a row centre the chip.
  place: { flexDirection: 'row', flexShrink: 1 },
  chip: {
    flexDirection: 'row',
    flexShrink: 1,
    alignItems: 'center',
    gap: 6,
    minHeight: height.chip,
    paddingVertical: 2,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderRadius: radius.inpill,
  },
  dot: { width: 6, height: 6, borderRadius: 3 },
});
