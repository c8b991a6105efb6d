// Browsers have no system dialog that an app may style, and react-native-web's alert does nothing.
// A native <dialog> keeps the focus inside, hides the page from screen readers and gives the focus back.

import './dialogs.css';
import type { Question } from './dialogs';
import { isStrayPress, noteTouch } from './touch/taps';

type DialogButton = { label: string; value: string; look?: 'primary' | 'danger' | '' };

const element = <K extends keyof HTMLElementTagNameMap>(
  tag: K,
  props: Partial<HTMLElementTagNameMap[K]>,
  ...children: Node[]
) => {
  const made = Object.assign(document.createElement(tag), props);
  made.append(...children);
  return made;
};

const MESSAGE = 'system-dialog-message';

const ask = (
  { title, message, signal }: Pick<Question, 'title' | 'message' | 'signal'>,
  choices: DialogButton[],
): Promise<string> =>
  new Promise((resolve) => {
    const buttons = choices.map(({ label, value, look = '' }) =>
      element('button', { textContent: label, value, className: look }),
    );
    const dialog = element(
      'dialog',
      { className: 'system-dialog', role: 'alertdialog', ariaLabel: title },
      element(
        'form',
        { method: 'dialog' },
        element('h2', { textContent: title }),
        ...(message ? [element('p', { id: MESSAGE, textContent: message })] : []),
        element('div', {}, ...buttons),
      ),
    );
    if (message) dialog.setAttribute('aria-describedby', MESSAGE);
    dialog.addEventListener('touchstart', (event) =>
      noteTouch(title, { timeStamp: event.timeStamp, nativeEvent: event }),
    );
    dialog.addEventListener('click', (event) => {
      if (isStrayPress(title, event)) event.preventDefault();
      else if (event.target === dialog) dialog.close();
    });
    signal?.addEventListener('abort', () => dialog.close());
    dialog.addEventListener('close', () => {
      dialog.remove();
      resolve(dialog.returnValue);
    });
    document.body.append(dialog);
    dialog.showModal();
  });

type Dialogs = typeof import('./dialogs');

const lookOf = (destructive: boolean | undefined, isOnly: boolean) =>
  destructive ? 'danger' : isOnly ? 'primary' : '';

export const choose: Dialogs['choose'] = async ({ cancel = 'Anuluj', ...texts }, choices) => {
  const chosen = await ask(texts, [
    { label: cancel, value: '' },
    ...choices.map(({ label, value, destructive }) => ({
      label,
      value,
      look: lookOf(destructive, choices.length === 1),
    })),
  ] as DialogButton[]);
  return choices.find(({ value }) => value === chosen)?.value ?? null;
};

export const confirm: Dialogs['confirm'] = async ({ confirm: label, destructive, ...texts }) =>
  (await choose(texts, [{ label, value: 'yes', destructive }])) === 'yes';

export const alert: Dialogs['alert'] = async (texts) => {
  await ask(texts, [{ label: 'OK', value: '', look: 'primary' }]);
};
