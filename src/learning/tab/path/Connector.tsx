import { StyleSheet } from 'react-native';
import { Path, Svg } from '#/platform/svg';
import { useTheme } from '#/ui/theme';

// The path is one line through the middles of the circles, in pieces: each row draws its own from edge to edge.
export const RING = 56;
export const COLUMN = 92;
/** The minimum height of a row; long titles make it taller. */
export const ROW = 84;

const HALF = RING / 2;

type ConnectorProps = {
  x: number;
  prevX: number | null;
  nextX: number | null;
  /** Whether the student has come this way. */
  walkedIn: boolean;
  walkedOut: boolean;
  height: number;
};

/** A row's piece of the path's line, behind its circle: whole where it is walked, dotted ahead. */
export function Connector({ walkedIn, walkedOut, height, ...place }: ConnectorProps) {
  const { c } = useTheme();
  const { into, outOf } = connectors(place, height);
  const line = (walked: boolean) => ({
    stroke: walked ? c.okBd : c.border2,
    strokeDasharray: walked ? undefined : [1, 9],
  });
  if (!into && !outOf) return null;
  return (
    <Svg
      width={COLUMN}
      height={height}
      viewBox={`0 0 ${COLUMN} ${height}`}
      fill="none"
      strokeWidth={4}
      strokeLinecap="round"
      aria-hidden
      style={styles.line}
    >
      {into && <Path d={into} {...line(walkedIn)} />}
      {outOf && <Path d={outOf} {...line(walkedOut)} />}
    </Svg>
  );
}

type Place = {
  x: number;
  /** Where the neighbours stand; null at the ends of a module. */
  prevX: number | null;
  nextX: number | null;
};

/** The ways into a circle and out of it, in SVG. Neighbours meet halfway between their circles. */
function connectors({ x, prevX, nextX }: Place, height: number) {
  const center = x + HALF;
  const middle = height / 2;
  const joint = (neighbour: number) => (neighbour + HALF + center) / 2;
  const below = height - middle;
  return {
    into:
      prevX === null
        ? null
        : `M${joint(prevX)} 0C${joint(prevX)} ${0.55 * middle} ${center} ${0.45 * middle} ${center} ${middle}`,
    outOf:
      nextX === null
        ? null
        : `M${center} ${middle}C${center} ${middle + 0.55 * below} ${joint(nextX)} ${middle + 0.45 * below} ${joint(nextX)} ${height}`,
  };
}

const styles = StyleSheet.create({
  line: { position: 'absolute', top: 0, left: 0, pointerEvents: 'none' },
});
