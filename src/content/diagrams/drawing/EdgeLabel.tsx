import { Rect } from '#/platform/svg';
import { useTheme } from '#/ui/theme';
import type { DiagramGeometry } from '../layout/geometry';
import type { DiagramLayoutEdge } from '../layout/types';
import { Appear, type RevealClock } from './Appear';
import { Lines } from './Lines';
import { REVEAL } from './reveal';

type EdgeLabelProps = { edge: DiagramLayoutEdge; index: number; geometry: DiagramGeometry; clock?: RevealClock };

export function EdgeLabel({ edge, index, geometry, clock }: EdgeLabelProps) {
  const { c } = useTheme();
  if (!edge.labelBox || !edge.lines) return null;
  return (
    <Appear clock={clock} delay={REVEAL.labelDelay(index)} duration={REVEAL.labelDuration}>
      <Rect {...edge.labelBox} rx={10} fill={c.surface} stroke={c.border2} strokeWidth={1.25} />
      <Lines
        lines={edge.lines}
        centre={edge.labelAt}
        fontSize={geometry.labelFontSize}
        lineHeight={geometry.labelLineHeight}
        weight={600}
        color={c.text2}
      />
    </Appear>
  );
}
