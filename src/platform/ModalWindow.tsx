import type { ReactNode } from 'react';
import { Modal, StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

export type ModalWindowProps = {
  /** False while the content still moves out of view: the person is back on the page below. */
  open: boolean;
  /** What a screen reader calls the window. */
  label: string;
  /** Back on Android, Escape in a browser. */
  onRequestClose: () => void;
  children: ReactNode;
};

/** A see-through layer over everything, system bars included. It is there while it is mounted. */
export function ModalWindow({ onRequestClose, children }: ModalWindowProps) {
  return (
    <Modal transparent statusBarTranslucent navigationBarTranslucent onRequestClose={onRequestClose}>
      <GestureHandlerRootView style={styles.window}>{children}</GestureHandlerRootView>
    </Modal>
  );
}

const styles = StyleSheet.create({ window: { flex: 1 } });
