import { SvgText } from '#/platform/svg';
import { font } from '#/ui/theme';
import type { Point } from '../layout/shapes';
import { lineYs } from './paths';

type LinesProps = {
  lines: readonly string[];
  centre: Point;
  fontSize: number;
  lineHeight: number;
  weight: 600 | 700;
  color: string;
};

/** A text of several lines, centred on a point. */
export const Lines = ({ lines, centre, fontSize, lineHeight, weight, color }: LinesProps) =>
  lineYs(lines.length, centre.y, lineHeight).map((y, index) => (
    <SvgText
      key={index}
      x={centre.x}
      // SVG wants the baseline, not the middle of the letters.
      y={y + 0.35 * fontSize}
      textAnchor="middle"
      fontFamily={font(weight)}
      fontSize={fontSize}
      fill={color}
    >
      {lines[index]}
    </SvgText>
  ));
