import { Alert } from 'react-native';

type Texts = { title: string; message?: string; cancel?: string };

/** Once it is aborted, nothing is asked any more. A phone's own dialog stays, but its answer no longer counts. */
type Asked = Texts & { signal?: AbortSignal };

export type Question = Asked & {
  /** The button that says yes. */
  confirm: string;
  /** Yes loses something for good. */
  destructive?: boolean;
};

export type Choice<Value extends string = string> = { label: string; value: Value; destructive?: boolean };

/** Asks which way to go, of two at most, in a system dialog. Null for neither: Back, and a tap beside the dialog. */
export const choose = <Value extends string>(
  { title, message, cancel = 'Anuluj', signal }: Asked,
  choices: readonly Choice<Value>[],
): Promise<Value | null> =>
  new Promise((resolve) =>
    Alert.alert(
      title,
      message,
      [
        { text: cancel, style: 'cancel', onPress: () => resolve(null) },
        ...choices.map(({ label, value, destructive }) => ({
          text: label,
          style: destructive ? ('destructive' as const) : ('default' as const),
          onPress: () => resolve(signal?.aborted ? null : value),
        })),
      ],
      { cancelable: true, onDismiss: () => resolve(null) },
    ),
  );

/** Asks in a system dialog. Back, and a tap beside the dialog, say no. */
export const confirm = async ({ confirm: label, destructive, ...texts }: Question): Promise<boolean> =>
  (await choose(texts, [{ label, value: 'yes', destructive }])) === 'yes';

/** Tells something in a system dialog; done when it is closed. */
export const alert = ({ title, message }: Texts): Promise<void> =>
  new Promise((resolve) =>
    Alert.alert(title, message, [{ text: 'OK', onPress: () => resolve() }], {
      cancelable: true,
      onDismiss: () => resolve(),
    }),
  );
