import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { useReducedMotion } from '#/ui';
import { useWindowClass } from '#/ui/theme';
import { confettiPieces, flightAt, type Piece } from './confetti-pieces';

type ConfettiProps = {
  run: boolean;
  /** Taken in turn. */
  colors: readonly string[];
  count?: number;
  /** The middle of the burst, in parts of the window. */
  origin?: { x: number; y: number };
};

const BURST = { duration: 2300, easing: Easing.linear, reduceMotion: ReduceMotion.Never };
const ABOVE_THE_MIDDLE = { x: 0.5, y: 0.26 };

/** A burst of paper over what fills the window, each time `run` turns true. It is only for the eye. */
export function Confetti({ run, ...burst }: ConfettiProps) {
  const reduced = useReducedMotion();
  return run && !reduced ? <Burst {...burst} /> : null;
}

function Burst({ colors, count = 44, origin = ABOVE_THE_MIDDLE }: Omit<ConfettiProps, 'run'>) {
  const { width, height } = useWindowClass();
  const clock = useSharedValue(0);
  useEffect(() => {
    clock.set(withTiming(1, BURST));
  }, [clock]);
  return (
    <View aria-hidden style={styles.overlay}>
      {confettiPieces({ width, height, colors, count, origin }).map((piece, index) => (
        <Paper key={index} piece={piece} clock={clock} height={height} />
      ))}
    </View>
  );
}

function Paper({ piece, clock, height }: { piece: Piece; clock: SharedValue<number>; height: number }) {
  const flying = useAnimatedStyle(() => {
    const { x, y, angle, face, opacity } = flightAt(piece, clock.get(), height);
    return {
      opacity,
      transform: [{ translateX: x }, { translateY: y }, { rotate: `${angle}deg` }, { scaleY: face }],
    };
  });
  const { w, h, round, color } = piece;
  const shape = { width: w, height: round ? w : h, borderRadius: round ? w / 2 : 2, backgroundColor: color };
  return <Animated.View style={[styles.paper, shape, flying]} />;
}

const styles = StyleSheet.create({
  overlay: { position: 'absolute', inset: 0, overflow: 'hidden', pointerEvents: 'none' },
  paper: { position: 'absolute', top: 0, left: 0 },
});
