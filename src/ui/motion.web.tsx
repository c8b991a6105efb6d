// The browser moves things by itself: it loads no Reanimated, and no script runs with every frame.

import { useEffectEvent, useLayoutEffect, useRef, type ComponentRef } from 'react';
import { View } from 'react-native';
import { useReducedMotion } from '#/platform/reading/motion';
import type { FloatProps, RiseProps, Wrapper } from './motion';

type Motions = typeof import('./motion');

const EASE_OUT = 'cubic-bezier(0.2, 0.8, 0.2, 1)';
const SWAY = 'cubic-bezier(0.37, 0, 0.63, 1)';
/** From the first frame to the last and back, without end. */
const TO_AND_FRO = { iterations: Infinity, direction: 'alternate', easing: SWAY } as const;

type MovingProps = Wrapper & { frames: PropertyIndexedKeyframes; timing: KeyframeAnimationOptions };

function Moving({ frames, timing, style, children }: MovingProps) {
  const reduced = useReducedMotion();
  const box = useRef<ComponentRef<typeof View>>(null);
  const start = useEffectEvent(() => (box.current as unknown as HTMLElement).animate(frames, timing));
  useLayoutEffect(() => {
    if (reduced) return;
    const animation = start();
    return () => animation.cancel();
  }, [reduced]);
  return (
    <View ref={box} style={style}>
      {children}
    </View>
  );
}

const landing = (duration: number, delay = 0) => ({ duration, delay, easing: EASE_OUT, fill: 'backwards' as const });

export const Rise: Motions['Rise'] = ({ index = 0, step = 70, duration = 500, distance = 14, ...box }: RiseProps) => (
  <Moving
    {...box}
    frames={{ opacity: [0, 1], transform: [`translateY(${distance}px)`, 'none'] }}
    timing={landing(duration, Math.min(index, 12) * step)}
  />
);

export const Enter: Motions['Enter'] = ({ direction, ...box }) => {
  const from = direction ? `translateX(${direction === 'next' ? 36 : -36}px)` : 'translateY(14px)';
  return (
    <Moving {...box} frames={{ opacity: [0, 1], transform: [from, 'none'] }} timing={landing(direction ? 380 : 500)} />
  );
};

export const Float: Motions['Float'] = ({ period = 5000, delay = 0, lift = 5, tilt = 2, ...box }: FloatProps) => (
  <Moving
    {...box}
    frames={{ transform: ['none', `translateY(${-lift}px) rotate(${tilt}deg)`] }}
    timing={{ ...TO_AND_FRO, duration: period / 2, delay }}
  />
);

export const Spin: Motions['Spin'] = ({ period = 30_000, ...box }) => (
  <Moving {...box} frames={{ rotate: ['0deg', '360deg'] }} timing={{ duration: period, iterations: Infinity }} />
);

export const Twinkle: Motions['Twinkle'] = ({ delay = 0, ...box }) => (
  <Moving
    {...box}
    frames={{ opacity: [1, 0.5], transform: ['none', 'scale(0.6)'] }}
    timing={{ ...TO_AND_FRO, duration: 1000, delay }}
  />
);

export const Swing: Motions['Swing'] = ({ originY = 0, ...box }) => {
  const turned = (degrees: number) => `translateY(${originY}px) rotate(${degrees}deg) translateY(${-originY}px)`;
  return <Moving {...box} frames={{ transform: [turned(0), turned(3)] }} timing={{ ...TO_AND_FRO, duration: 1500 }} />;
};

export const Breathe: Motions['Breathe'] = ({ style }) => (
  <Moving
    style={[style, { opacity: 0.35 }]}
    frames={{ opacity: [0.35, 0.75], transform: ['none', 'scale(1.08)'] }}
    timing={{ ...TO_AND_FRO, duration: 1400 }}
  />
);

export const Pulse: Motions['Pulse'] = (box) => (
  <Moving {...box} frames={{ opacity: [1, 0.55] }} timing={{ ...TO_AND_FRO, duration: 900 }} />
);
