import { Pressable as AnyPressable, type PressableProps } from '#/platform/touch/Pressable';
import { readable } from '#/session/people/name-to-come';

/** The platform's control, with a label that can be read out also while a name in it is to come. */
export const Pressable = ({ 'aria-label': label, ...rest }: PressableProps) => (
  <AnyPressable {...rest} aria-label={label && readable(label)} />
);
