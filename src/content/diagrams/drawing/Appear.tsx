import type { ReactNode } from 'react';
import { createAnimatedComponent, useAnimatedProps, type SharedValue } from 'react-native-reanimated';
import { G } from 'react-native-svg';
import { revealAt } from './reveal';

const AnimatedG = createAnimatedComponent(G);

/** The clock of a diagram that draws itself. Without one, everything is visible from the start. */
export type RevealClock = SharedValue<number>;

type AppearProps = { clock?: RevealClock; delay: number; duration: number; children: ReactNode };

export const Appear = ({ clock, children, ...time }: AppearProps) =>
  clock ? (
    <FadeIn clock={clock} {...time}>
      {children}
    </FadeIn>
  ) : (
    children
  );

function FadeIn({ clock, delay, duration, children }: AppearProps & { clock: RevealClock }) {
  const fading = useAnimatedProps(() => ({ opacity: revealAt(clock.get(), delay, duration) }));
  return <AnimatedG animatedProps={fading}>{children}</AnimatedG>;
}
