import { Pressable as AnyPressable, type PressableProps } from '../platform/Pressable';
import { readable } from '../session/name-to-come';

/** What every control is made of. */
export const Pressable = ({ 'aria-label': label, ...rest }: PressableProps) => (
  <AnyPressable {...rest} aria-label={label && readable(label)} />
);
