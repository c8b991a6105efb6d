import { createAnimatedComponent, useAnimatedProps } from 'react-native-reanimated';
import { Rect as MovingRect, type RectProps } from 'react-native-svg';
import { Rect } from '#/platform/svg';
import { useTheme, type ColorKey, type Palette } from '#/ui/theme';
import type { DiagramGeometry } from '../layout/geometry';
import { centre, type Box } from '../layout/shapes';
import type { DiagramLayoutNode } from '../layout/types';
import { Appear, type RevealClock } from './Appear';
import { Lines } from './Lines';
import { REVEAL, revealAt } from './reveal';

type Colors = readonly [fill: ColorKey, stroke: ColorKey, text: ColorKey];

const PLAIN: Colors = ['surface', 'border2', 'text'];
const MARKED: Colors = ['lesBg', 'lesFg', 'textHi'];
const GOOD: Colors = ['okBg', 'okFg', 'okFg'];
const BAD: Colors = ['dangerBg', 'dangerFg', 'dangerFg'];
const TONES = new Map<unknown, Colors>([
  ['info', ['infoBg', 'infoFg', 'infoFg']],
  ['warn', ['moveBg', 'warnFg', 'warnFg']],
  ['good', GOOD],
  ['ok', GOOD],
  ['bad', BAD],
  ['danger', BAD],
  ['accent', ['lesBg', 'accentFg', 'accentFg']],
]);

/** The colours and widths of a node. Being marked overrides its tone. */
function nodeLook(c: Palette, tone: string | undefined, isMarked: boolean) {
  const ofTone = TONES.get(tone);
  const [fill, stroke, text] = isMarked ? MARKED : (ofTone ?? PLAIN);
  return {
    fill: c[fill],
    stroke: c[stroke],
    text: c[text],
    strokeWidth: isMarked ? 4 : ofTone ? 2.5 : 2,
    weight: isMarked || ofTone ? (700 as const) : (600 as const),
  };
}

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

/** Grows slightly beyond its size, then settles. */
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
