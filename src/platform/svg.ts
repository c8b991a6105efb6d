// Vector pictures that stand still. Shapes that the animation library moves come from the package itself.
export { Circle, Defs, G, Line, LinearGradient, Path, Rect, Stop, Svg } from 'react-native-svg';
