// In a browser the toolkit lets the space bar press buttons only, and the arrow keys do nothing.
const CHOICES = '[role="radio"], [role="tab"]';
const PRESSED_BY_SPACE = `${CHOICES}, [role="switch"], [role="checkbox"], [role="option"]`;
const STEPS: Record<string, number> = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 };

// A strip of choices is one stop for the Tab key. The arrow keys lead on inside it.
const STRIP = '[role="radiogroup"], [role="tablist"], [role="toolbar"]';
const IN_STRIP = `${CHOICES}, [role="toolbar"] :is(button, [role="switch"])`;
const CHOSEN = '[aria-checked="true"], [aria-selected="true"], [aria-pressed="true"]';

const neighbours = (control: Element) => [
  ...(control.closest(STRIP)?.querySelectorAll<HTMLElement>(`:is(${IN_STRIP}):not(:disabled)`) ?? []),
];

let isTab = false;

function press(event: KeyboardEvent) {
  isTab = event.key === 'Tab';
  const control = event.target;
  if (!(control instanceof HTMLElement) || control instanceof HTMLInputElement || event.defaultPrevented) return;

  if (event.key === ' ' && control.matches(PRESSED_BY_SPACE)) {
    event.preventDefault();
    if (!event.repeat) control.click();
  }

  const step = STEPS[event.key];
  if (step && control.matches(IN_STRIP)) {
    const strip = neighbours(control);
    strip.at((strip.indexOf(control) + step) % strip.length)?.focus();
    event.preventDefault();
  }
}

function enter({ target, relatedTarget }: FocusEvent) {
  if (!(target instanceof HTMLElement) || !target.matches(IN_STRIP)) return;
  const strip = neighbours(target);
  const isEntry = isTab && !strip.includes(relatedTarget as HTMLElement);
  const stop = (isEntry && strip.find((control) => control.matches(CHOSEN))) || target;
  for (const control of strip) control.tabIndex = control === stop ? 0 : -1;
  if (stop !== target) stop.focus();
}

// Rules that take a colour from the theme are tested where there is no page.
globalThis.document?.addEventListener('keydown', press);
globalThis.document?.addEventListener('focusin', enter);
