import type { PathProps } from 'react-native-svg';
import { Circle, Path, Rect, Svg } from '#/platform/svg';
import { useTheme, type Palette } from '#/ui/theme';

export type PictureName = 'explain' | 'exam' | 'example' | 'compare' | 'code';

type Pen = Pick<PathProps, 'fill' | 'stroke' | 'strokeWidth' | 'strokeLinecap' | 'strokeLinejoin'>;
type Pens = { c: Palette; line: Pen; shape: Pen };

/** A line drawing. It is decorative: the title next to it says the same. */
export function Illustration({ name, size }: { name: PictureName; size: number }) {
  const { c } = useTheme();
  const pen = { stroke: c.infoFg, strokeWidth: 2.5, strokeLinejoin: 'round' } as const;
  const pens = {
    c,
    line: { ...pen, fill: 'none', strokeLinecap: 'round' },
    shape: { ...pen, fill: c.chipBg },
  } as const;
  return (
    <Svg width={size} height={size} viewBox="0 0 64 64" aria-hidden>
      {draw(name, pens)}
    </Svg>
  );
}

function draw(name: PictureName, { c, line, shape }: Pens) {
  switch (name) {
    case 'explain':
      return (
        <>
          <Path {...shape} d="M26 45v-3c0-2.5-1.2-4.2-3.2-5.9a16 16 0 1 1 18.4 0c-2 1.7-3.2 3.4-3.2 5.9v3z" />
          <Path {...line} d="M27.5 27l4.5 4.5 4.5-4.5M32 31.5V41M6 23h4.5M53.5 23H58M14 5l3.5 3.5M50 5l-3.5 3.5" />
          <Rect x={25} y={48} width={14} height={5} rx={2.5} fill={c.infoBd} />
          <Rect x={27} y={55} width={10} height={4} rx={2} fill={c.border2} />
        </>
      );
    case 'exam':
      return (
        <>
          <Rect {...shape} x={12} y={10} width={40} height={48} rx={6} />
          <Rect x={24} y={5} width={16} height={10} rx={4} fill={c.border2} />
          <Path {...line} d="M18.5 28l2.5 2.5 4.5-5M31 28h14M18.5 42l2.5 2.5 4.5-5M31 42h7" />
          <Circle cx={50} cy={52} r={9} fill={c.infoBd} />
          <Path {...line} d="M46 52.3l2.8 2.8 5.2-6" />
        </>
      );
    case 'example':
      return (
        <>
          <Rect {...shape} x={10} y={8} width={38} height={48} rx={6} />
          <Rect x={17} y={17} width={24} height={7} rx={3.5} fill={c.infoBd} />
          <Path {...line} d="M18 31.5h21M18 39.5h12" />
          <Circle cx={46} cy={46} r={11} fill={c.border2} />
          <Path {...line} stroke={c.textHi} d="M41 46.5l3.5 3.5 6.5-7.5" />
        </>
      );
    case 'compare':
      return (
        <>
          <Path {...line} d="M32 14v42M24 56h16M12 18h40M12 18L5 36h14zM52 18l-7 18h14z" />
          <Path d="M5 38.5h14a7 7 0 0 1-14 0z" fill={c.infoBd} />
          <Path d="M45 38.5h14a7 7 0 0 1-14 0z" fill={c.border2} />
          <Circle {...shape} cx={32} cy={12} r={4} />
        </>
      );
    case 'code':
      return (
        <>
          <Rect {...shape} x={6} y={12} width={52} height={40} rx={7} />
          <Path {...line} d="M22 25l-7 7 7 7M42 25l7 7-7 7M35 23l-6 18" />
        </>
      );
  }
}
