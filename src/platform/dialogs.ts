import { Alert } from 'react-native';

export type Question = {
  title: string;
  message?: string;
  /** The button that says yes. */
  confirm: string;
  cancel?: string;
  /** Yes loses something for good. */
  destructive?: boolean;
};

/** Asks in a system dialog. Back, and a tap beside the dialog, say no. */
export const confirm = ({ title, message, confirm: yes, cancel = 'Anuluj', destructive }: Question): Promise<boolean> =>
  new Promise((resolve) =>
    Alert.alert(
      title,
      message,
      [
        { text: cancel, style: 'cancel', onPress: () => resolve(false) },
        { text: yes, style: destructive ? 'destructive' : 'default', onPress: () => resolve(true) },
      ],
      { cancelable: true, onDismiss: () => resolve(false) },
    ),
  );

/** Tells something in a system dialog; done when it is closed. */
export const alert = ({ title, message }: Pick<Question, 'title' | 'message'>): Promise<void> =>
  new Promise((resolve) =>
    Alert.alert(title, message, [{ text: 'OK', onPress: () => resolve() }], {
      cancelable: true,
      onDismiss: () => resolve(),
    }),
  );
