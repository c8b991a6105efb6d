import { View } from 'react-native';
import { radius, useTheme, type ColorKey } from '../theme';
import { Icon, type GlyphName } from './Icon';

const LOOKS = {
  neutral: ['fill', 'text2'],
  info: ['infoBg', 'infoFg'],
  warn: ['warnBg', 'warnFg'],
  ok: ['okBg', 'okFg'],
} satisfies Record<string, [bg: ColorKey, fg: ColorKey]>;

export type TileTone = keyof typeof LOOKS;

type IconTileProps = { icon: GlyphName; tone?: TileTone; size?: number };

/** What a row or a card is about, as a picture at its beginning. */
export function IconTile({ icon, tone = 'neutral', size = 36 }: IconTileProps) {
  const { c } = useTheme();
  const [bg, fg] = LOOKS[tone];
  return (
    <View
      style={{
        width: size,
        height: size,
        alignItems: 'center',
        justifyContent: 'center',
        borderRadius: radius.panel,
        backgroundColor: c[bg],
      }}
    >
      <Icon name={icon} size={Math.round(size / 2)} strokeWidth={2} color={c[fg]} />
    </View>
  );
}
