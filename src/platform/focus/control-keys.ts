// What the keyboard does in a browser beyond react-native-web, where the space bar presses buttons only and the arrow
// keys do nothing. The space bar presses switches, checkboxes and choices too. The arrow keys go through a strip, for
// example the days of a calendar, which the Tab key enters and leaves as one control. It is known by its `role`: see
// STRIP.

const CHOICES = '[role="radio"], [role="tab"]';
const PRESSED_BY_SPACE = `${CHOICES}, [role="switch"], [role="checkbox"], [role="option"]`;
const STEPS: Record<string, number> = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 };

/** The messages of a conversation. */
const LOG = '[role="log"]';
const STRIP = `[role="radiogroup"], [role="tablist"], [role="toolbar"], ${LOG}`;
const IN_STRIP = `${CHOICES}, [role="toolbar"] :is(button, [role="switch"]), ${LOG} :is(button, a, [role="group"])`;
const CHOSEN = '[aria-checked="true"], [aria-selected="true"], [aria-pressed="true"]';

const neighbours = (control: Element) => [
  ...(control.closest(STRIP)?.querySelectorAll<HTMLElement>(`:is(${IN_STRIP}):not(:disabled)`) ?? []),
];

/** The nearest control in the next row of a toolbar that has several, or in the row before. */
function acrossRows(strip: HTMLElement[], control: HTMLElement, step: number): HTMLElement | undefined {
  const from = control.getBoundingClientRect();
  const [next] = strip
    .map((other) => ({ other, box: other.getBoundingClientRect() }))
    .filter(({ box }) => (step > 0 ? box.top >= from.bottom : box.bottom <= from.top))
    .sort((a, b) => step * (a.box.top - b.box.top) || Math.abs(a.box.x - from.x) - Math.abs(b.box.x - from.x));
  return next?.other;
}

let isTab = false;

function makeStop(stop: HTMLElement) {
  for (const control of neighbours(stop)) control.tabIndex = control === stop ? 0 : -1;
}

/** The Tab key scrolls to what it enters. In a grid that was scrolled it enters what is in view, not the old stop. */
function keepPlaces() {
  for (const grid of document.querySelectorAll('[role="toolbar"]')) {
    if (grid.scrollTop === 0 || grid.contains(document.activeElement)) continue;
    const { top, bottom } = grid.getBoundingClientRect();
    const isInView = (control: Element) => {
      const box = control.getBoundingClientRect();
      return box.top >= top && box.bottom <= bottom;
    };
    const controls = [...grid.querySelectorAll<HTMLElement>(IN_STRIP)];
    const stop = controls.find(({ tabIndex }) => tabIndex === 0);
    const first = controls.find(isInView);
    if (first && stop && !isInView(stop)) makeStop(first);
  }
}

function press(event: KeyboardEvent) {
  isTab = event.key === 'Tab';
  if (isTab) keepPlaces();
  const control = event.target;
  if (!(control instanceof HTMLElement) || control instanceof HTMLInputElement || event.defaultPrevented) return;

  if (event.key === ' ' && control.matches(PRESSED_BY_SPACE)) {
    event.preventDefault();
    if (!event.repeat) control.click();
  }

  if (!control.matches(IN_STRIP)) return;
  // Others may have come since it got the focus.
  makeStop(control);
  const step = STEPS[event.key];
  if (step) {
    const strip = neighbours(control);
    const next = strip.indexOf(control) + step;
    const hasRows =
      control.closest('[role="toolbar"]') && (acrossRows(strip, control, 1) ?? acrossRows(strip, control, -1));
    // Messages and grids have a first and a last one, choices go round.
    if (hasRows && /Up|Down/.test(event.key)) acrossRows(strip, control, step)?.focus();
    else (hasRows || control.closest(LOG) ? strip[next] : strip.at(next % strip.length))?.focus();
    event.preventDefault();
  }
}

function enter({ target, relatedTarget }: FocusEvent) {
  if (!(target instanceof HTMLElement) || !target.matches(IN_STRIP)) return;
  const strip = neighbours(target);
  const isEntry = isTab && !strip.includes(relatedTarget as HTMLElement);
  // The newest message is the one nearest to where one writes.
  const first = target.closest(LOG) ? strip.at(-1) : strip.find((control) => control.matches(CHOSEN));
  const stop = (isEntry && first) || target;
  makeStop(stop);
  if (stop !== target) stop.focus();
}

// Rules that take a colour from the theme are tested where there is no page.
globalThis.document?.addEventListener('keydown', press);
globalThis.document?.addEventListener('keyup', () => (isTab = false));
globalThis.document?.addEventListener('focusin', enter);
