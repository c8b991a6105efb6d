// In a browser the toolkit lets the space bar press buttons only, and the arrow keys do nothing.
const CHOICES = '[role="radio"], [role="tab"]';
const PRESSED_BY_SPACE = `${CHOICES}, [role="switch"], [role="checkbox"], [role="option"]`;
const STEPS: Record<string, number> = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 };

// Rules that take a colour from the theme are tested where there is no page.
globalThis.document?.addEventListener('keydown', (event) => {
  const control = event.target;
  if (!(control instanceof HTMLElement) || control instanceof HTMLInputElement || event.defaultPrevented) return;

  if (event.key === ' ' && control.matches(PRESSED_BY_SPACE)) {
    event.preventDefault();
    if (!event.repeat) control.click();
  }

  const step = STEPS[event.key];
  if (step && control.matches(CHOICES)) {
    const group = control.closest('[role="radiogroup"], [role="tablist"]');
    const choices = [...(group?.querySelectorAll<HTMLElement>(CHOICES) ?? [])];
    choices.at((choices.indexOf(control) + step) % choices.length)?.focus();
    event.preventDefault();
  }
});
