import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { Easing, ReduceMotion, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { haptic } from '#/platform/touch/haptics';
import { useReducedMotion } from '#/ui';

type Face = 'front' | 'back';

const { Never: reduceMotion } = ReduceMotion;
const AWAY = { duration: 150, easing: Easing.in(Easing.quad), reduceMotion };
const BACK = { duration: 190, easing: Easing.out(Easing.quad), reduceMotion };

/**
 * Turns a card over, also when it is revealed from outside. What stands on it changes while it is seen edge-on;
 * `onTurned` learns that the other side is there.
 */
export function useFlip(revealed: boolean, onTurned: (face: Face) => void) {
  const reduced = useReducedMotion();
  const [turnedBack, turnBack] = useState(false);
  const wanted = revealed && !turnedBack ? 'back' : 'front';
  const [face, show] = useState<Face>(wanted);
  if (reduced && face !== wanted) show(wanted);
  const angle = useSharedValue(0);

  const before = useRef({ wanted, face });
  useEffect(() => {
    if (before.current.wanted === wanted) return;
    before.current.wanted = wanted;
    haptic.light();
    if (reduced) return;
    angle.set(
      withTiming(90, AWAY, (finished) => {
        'worklet';
        if (finished) scheduleOnRN(show, wanted);
      }),
    );
  }, [wanted, reduced, angle]);

  const turnIn = useEffectEvent(() => {
    onTurned(face);
    if (reduced) return;
    angle.set(-90);
    angle.set(withTiming(0, BACK));
  });
  useLayoutEffect(() => {
    if (before.current.face !== face) turnIn();
    before.current.face = face;
  }, [face]);

  const style = useAnimatedStyle(() => ({ transform: [{ perspective: 900 }, { rotateY: `${angle.get()}deg` }] }));
  // Until the other side is there, a second tap asks for the same one.
  return { face, turn: () => turnBack(face === 'back'), style };
}
