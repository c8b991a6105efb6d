// @ts-expect-error -- only react-native-web has it: an element that takes its styles
import { unstable_createElement as createStyled } from 'react-native';

// A browser draws these by itself and knows their properties by the same names. Only a picture as a whole has styles.
const pictures = {
  Svg: (props: object) => createStyled('svg', props),
  Circle: 'circle',
  Defs: 'defs',
  G: 'g',
  Line: 'line',
  LinearGradient: 'linearGradient',
  Path: 'path',
  Rect: 'rect',
  Stop: 'stop',
  SvgText: 'text',
};

export const { Svg, Circle, Defs, G, Line, LinearGradient, Path, Rect, Stop, SvgText } =
  pictures as unknown as typeof import('./svg');
