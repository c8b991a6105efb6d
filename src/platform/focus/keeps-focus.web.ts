const isField = (target: EventTarget) => target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement;

export const keepsFocus: typeof import('./keeps-focus').keepsFocus = {
  onMouseDown: (event: MouseEvent) => {
    if (event.target && !isField(event.target)) event.preventDefault();
  },
};

export const leaveButton: typeof import('./keeps-focus').leaveButton = (field) => {
  if (document.activeElement instanceof HTMLButtonElement) field?.focus();
};
