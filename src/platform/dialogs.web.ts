// Browsers have no system dialog that an app may style, and the toolkit's alert does nothing there.
// A native <dialog> keeps the focus inside, hides the page from screen readers and gives the focus back.
import './dialogs.css';
import type { Question } from './dialogs';
import { isStrayPress, noteTouch } from './taps';

type Answer = { label: string; value: 'yes' | ''; look?: 'primary' | 'danger' };

const element = <K extends keyof HTMLElementTagNameMap>(
  tag: K,
  props: Partial<HTMLElementTagNameMap[K]>,
  ...children: Node[]
) => {
  const made = Object.assign(document.createElement(tag), props);
  made.append(...children);
  return made;
};

const ask = ({ title, message }: Pick<Question, 'title' | 'message'>, answers: Answer[]): Promise<boolean> =>
  new Promise((resolve) => {
    const buttons = answers.map(({ label, value, look = '' }) =>
      element('button', { textContent: label, value, className: look }),
    );
    const dialog = element(
      'dialog',
      { className: 'system-dialog', role: 'alertdialog', ariaLabel: title },
      element(
        'form',
        { method: 'dialog' },
        element('h2', { textContent: title }),
        ...(message ? [element('p', { textContent: message })] : []),
        element('div', {}, ...buttons),
      ),
    );
    dialog.addEventListener('touchstart', (event) =>
      noteTouch(title, { timeStamp: event.timeStamp, nativeEvent: event }),
    );
    dialog.addEventListener('click', (event) => {
      if (isStrayPress(title, event as PointerEvent)) event.preventDefault();
      else if (event.target === dialog) dialog.close();
    });
    dialog.addEventListener('close', () => {
      dialog.remove();
      resolve(dialog.returnValue === 'yes');
    });
    document.body.append(dialog);
    dialog.showModal();
  });

export const confirm: typeof import('./dialogs').confirm = ({
  confirm: yes,
  cancel = 'Anuluj',
  destructive,
  ...texts
}) =>
  ask(texts, [
    { label: cancel, value: '' },
    { label: yes, value: 'yes', look: destructive ? 'danger' : 'primary' },
  ]);

export const alert: typeof import('./dialogs').alert = async (texts) => {
  await ask(texts, [{ label: 'OK', value: '', look: 'primary' }]);
};
