import { Pressable as AnyPressable, type PressableProps } from '#/platform/touch/Pressable';
import { readable } from '#/session/people/name-to-come';
import { useNotePress } from '../page/reveal';

/** The platform's control, with a label that can be read out also while a name in it is to come. */
export function Pressable({ 'aria-label': label, onPress, ...rest }: PressableProps) {
  const notePress = useNotePress();
  return (
    <AnyPressable
      {...rest}
      aria-label={label && readable(label)}
      onPress={
        onPress &&
        ((event) => {
          notePress(event.currentTarget);
          onPress(event);
        })
      }
    />
  );
}
