// Vector pictures that stand still. Shapes that Reanimated moves come from the package itself.
export { Circle, Defs, G, Line, LinearGradient, Path, Rect, Stop, Svg, Text as SvgText } from 'react-native-svg';
