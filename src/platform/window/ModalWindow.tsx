import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useState, type ReactNode } from 'react';
import { Keyboard, Modal, StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

export type ModalWindowProps = {
  /** False while the content still moves out of view: the person is back on the page below. */
  open: boolean;
  /** What a screen reader calls the window. */
  label: string;
  /**
   * The window is on the screen. On a slow phone that is well after the first draw, too late for a movement begun
   * there.
   */
  onShow?: () => void;
  /**
   * The screen that it was opened from has given way to another one, or something leads to that very screen. Unless it
   * closes, it waits there.
   */
  onLeft?: () => void;
  /** Back on Android, Escape in a browser. */
  onRequestClose: () => void;
  children: ReactNode;
};

const leaving = new Set<() => void>();

/** For what leads to a screen by itself, such as a notification: it may be the one that lies below these windows. */
export const leaveWindows = () => leaving.forEach((leave) => leave());

/** How many there are: what opens late sees by it that somebody has opened another one since. */
export const openWindows = () => leaving.size;

/** A see-through layer over everything, system bars included. It is there while it is mounted. */
export function ModalWindow({ open, onShow, onLeft, onRequestClose, children }: ModalWindowProps) {
  const isFocused = useIsFocused();
  const [{ wasFocused, returns }, setFocus] = useState({ wasFocused: isFocused, returns: 0 });
  if (isFocused !== wasFocused) setFocus({ wasFocused: isFocused, returns: returns + Number(isFocused) });
  const left = useEffectEvent(() => onLeft?.());
  useEffect(() => {
    const leave = () => {
      left();
    };
    if (!isFocused) leave();
    leaving.add(leave);
    return () => void leaving.delete(leave);
  }, [isFocused]);
  useEffect(() => {
    if (!open) Keyboard.dismiss();
  }, [open]);
  return (
    <Modal
      // Android takes the window away together with its screen, and looks whether it has to bring it back only when one
      // of its properties changes.
      testID={`window ${returns}`}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      onShow={onShow}
      onRequestClose={onRequestClose}
    >
      {/* What leaves can't be pressed any more. */}
      <GestureHandlerRootView style={[styles.window, !open && styles.leaving]}>{children}</GestureHandlerRootView>
    </Modal>
  );
}

const styles = StyleSheet.create({ window: { flex: 1 }, leaving: { pointerEvents: 'none' } });
