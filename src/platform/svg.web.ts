import { createElement } from 'react';
// @ts-expect-error -- only the browser's toolkit has it: an element that takes the toolkit's styles
import { unstable_createElement as createStyled } from 'react-native';

// A browser draws these by itself and knows their properties by the same names. Only a picture as a whole has styles.
const shape = (tag: string) => (props: object) => createElement(tag, props);

const pictures = {
  Svg: (props: object) => createStyled('svg', props),
  Circle: shape('circle'),
  Defs: shape('defs'),
  G: shape('g'),
  Line: shape('line'),
  LinearGradient: shape('linearGradient'),
  Path: shape('path'),
  Rect: shape('rect'),
  Stop: shape('stop'),
  SvgText: shape('text'),
};

export const { Svg, Circle, Defs, G, Line, LinearGradient, Path, Rect, Stop, SvgText } =
  pictures as unknown as typeof import('./svg');
