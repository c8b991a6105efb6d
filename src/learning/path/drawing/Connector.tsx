import { StyleSheet } from 'react-native';
import { Path, Svg } from '#/platform/svg';
import { useTheme } from '#/ui/theme';
import { COLUMN, connectors } from './geometry';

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

const styles = StyleSheet.create({
  line: { position: 'absolute', top: 0, left: 0, pointerEvents: 'none' },
});
