import { createAnimatedComponent, useAnimatedProps } from 'react-native-reanimated';
import { Rect as MovingRect, type RectProps } from 'react-native-svg';
import { Rect } from '#/platform/svg';
import { useTheme } from '#/ui/theme';
import type { DiagramGeometry } from '../layout/geometry';
import { centre, type Box } from '../layout/shapes';
import type { DiagramLayoutNode } from '../layout/types';
import { Appear, type RevealClock } from './Appear';
import { Lines } from './Lines';
import { nodeLook } from './looks';
import { REVEAL, revealAt } from './reveal';

const AnimatedRect = createAnimatedComponent(MovingRect);

type NodeFigureProps = {
  node: DiagramLayoutNode;
  index: number;
  geometry: DiagramGeometry;
  isMarked: boolean;
  clock?: RevealClock;
};

export function NodeFigure({ node, index, geometry, isMarked, clock }: NodeFigureProps) {
  const { c } = useTheme();
  const { text, weight, ...paint } = nodeLook(c, node.tone, isMarked);
  const { x, y, width, height } = node;
  const fontSize = node.fontSize ?? geometry.fontSize;
  const delay = REVEAL.nodeDelay(index);
  const box = { x, y, width, height };
  return (
    <Appear clock={clock} delay={delay} duration={REVEAL.nodeDuration}>
      {clock ? <PoppingBox clock={clock} delay={delay} box={box} {...paint} /> : <Rect rx={11} {...box} {...paint} />}
      <Lines
        lines={node.lines}
        centre={centre(node)}
        fontSize={fontSize}
        lineHeight={(geometry.lineHeight * fontSize) / geometry.fontSize}
        weight={weight}
        color={text}
      />
    </Appear>
  );
}

/** Grows a little beyond its size and settles. */
function PoppingBox({ clock, delay, box, ...paint }: RectProps & { clock: RevealClock; delay: number; box: Box }) {
  const duration = REVEAL.nodeDuration;
  const popping = useAnimatedProps(() => {
    const rest = revealAt(clock.get(), delay, duration) - 1;
    const scale = 1 + 0.3 * (2.7 * rest ** 3 + 1.7 * rest ** 2);
    return {
      x: box.x + (box.width * (1 - scale)) / 2,
      y: box.y + (box.height * (1 - scale)) / 2,
      width: box.width * scale,
      height: box.height * scale,
    };
  });
  return <AnimatedRect rx={11} {...paint} animatedProps={popping} />;
}
