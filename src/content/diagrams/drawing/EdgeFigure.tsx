import { createAnimatedComponent, useAnimatedProps } from 'react-native-reanimated';
import { Path as MovingPath, type PathProps } from 'react-native-svg';
import { Path, Rect } from '#/platform/svg';
import { useTheme } from '#/ui/theme';
import type { DiagramGeometry } from '../layout/geometry';
import type { DiagramLayoutEdge } from '../layout/types';
import { Appear, type RevealClock } from './Appear';
import { Lines } from './Lines';
import { arrowPath } from './paths';
import { REVEAL, revealAt } from './reveal';

const AnimatedPath = createAnimatedComponent(MovingPath);

type EdgeProps = { edge: DiagramLayoutEdge; index: number; geometry: DiagramGeometry; clock?: RevealClock };

export function EdgeFigure({ edge, index, geometry, clock }: EdgeProps) {
  const { c } = useTheme();
  const { line, head, length } = arrowPath(edge, geometry.arrow);
  const pen: PathProps = {
    d: line,
    fill: 'none',
    stroke: c.muted2,
    strokeWidth: 2.25,
    strokeLinecap: 'round',
    strokeLinejoin: 'round',
  };
  return (
    <>
      {clock ? <GrowingLine clock={clock} index={index} length={length} {...pen} /> : <Path {...pen} />}
      <Appear clock={clock} delay={REVEAL.headDelay(index)} duration={REVEAL.headDuration}>
        <Path d={head} fill={c.muted2} />
      </Appear>
    </>
  );
}

type GrowingLineProps = PathProps & { clock: RevealClock; index: number; length: number };

/** Draws the line from its start to its end: it is a single dash that moves in. */
function GrowingLine({ clock, index, length, ...pen }: GrowingLineProps) {
  const delay = REVEAL.edgeDelay(index);
  const duration = REVEAL.edgeDuration;
  const growing = useAnimatedProps(() => ({
    strokeDashoffset: length * (1 - revealAt(clock.get(), delay, duration)),
  }));
  return <AnimatedPath {...pen} strokeDasharray={[length, length]} animatedProps={growing} />;
}

/** Has to be drawn after all nodes and lines, to lie above them. */
export function EdgeLabel({ edge, index, geometry, clock }: EdgeProps) {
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
