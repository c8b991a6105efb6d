// For browsers: react-native-web leaves the focus to them, and when the focused element goes away, they send the
// keyboard and the screen reader back to the top of the page. This file listens to the whole page and moves the focus
// instead:
//
// - A request was decided and has left its list: to the next request, or to the title above an empty list.
// - A button was replaced by what it opened: to the title of that.
// - A screen or a dialog came on top: to its title; and back to where it was once that has gone.
//
// Screens do nothing for it, but give their titles `role="heading"`.

const HEADINGS = 'h1, h2, h3, h4, h5, h6, [role="heading"]';
const TOAST = '[role="status"][aria-live="off"] > :only-child';
/** What stands in for a screen that is still loading. A spinner at the end of a list would call its reader back. */
const LOADING = '[role="progressbar"][aria-busy="true"]';
const WORDS = 'button, input, [tabindex="0"], [dir="auto"]';

/** What took the place of elements that have gone. */
const heirs = new WeakMap<Element, Element>();
/** Where the focus was before dialogs opened. */
const openers = new Set<Element>();
/** Where the focus was on the screens below. */
let left: Element[] = [];
/** What that was about: a long list may have given the element to another row since. */
const subjects = new WeakMap<Element, string>();
let holder: Element | null = null;
/** It came there by the keyboard, so the page scrolls to what has it next. Others would lose what they look at. */
let isByKeyboard = false;
/** The title of the dialog that it is in. */
let title: string | null = null;
/** Where it was before it went to a toast: nothing takes its place. */
let aside: Element | null = null;

const titleAround = (element: Element) => element.closest('dialog')?.ariaLabel ?? null;

function isCovered(element: Element): boolean {
  const dialog = [...document.querySelectorAll('dialog:modal')].at(-1);
  return Boolean(element.closest('[inert]') || (dialog && !dialog.contains(element))) || !element.checkVisibility();
}

function heirOf(element: Element): Element {
  let heir = element;
  for (let next = heirs.get(heir); next; next = heirs.get(heir)) heir = next;
  return heir;
}

function isInView(element: Element): boolean {
  const { top, bottom } = element.getBoundingClientRect();
  return element.checkVisibility() && bottom > 0 && top < innerHeight;
}

/** A word that was used leaves an empty place, which nobody can see or hear. */
const isSaid = ({ textContent, ariaHidden }: Element) => Boolean(textContent) && ariaHidden !== 'true';

/** What stands now where something was taken out; at the end of a list, the last title before, in view if one is. */
function placeOf({ target, previousSibling }: MutationRecord): Element {
  let before: Node | null = previousSibling;
  // Bare words are siblings too, and so are the scripts of the page.
  while (before && !(before instanceof HTMLElement && before.checkVisibility())) before = before.previousSibling;
  let place = before ? before.nextElementSibling : (target as Element).firstElementChild;
  while (place && !isSaid(place)) place = place.nextElementSibling;
  // What only holds others has no place of its own.
  while (place && getComputedStyle(place).display === 'contents') place = [...place.children].find(isSaid) ?? null;
  const titles = [...(before?.querySelectorAll(HEADINGS) ?? [])];
  return place ?? titles.findLast(isInView) ?? titles.at(-1) ?? before ?? (target as Element);
}

const isEmpty = (place: Element) => !place.textContent && !place.matches(LOADING) && !place.querySelector(LOADING);

const findSeen = (place: Element, wanted: string) => [...place.querySelectorAll(wanted)].find((one) => !isCovered(one));

/** The screen that has come over the one with the element, as soon as there is something on it. */
function screenOver(element: Element): Element | undefined {
  let screen = element.closest('[inert]');
  for (let outer = screen; outer; outer = outer.parentElement?.closest('[inert]') ?? null) screen = outer;
  // In a stack it lies beside the covered one. Tabs have a frame each.
  for (const around of [screen?.parentElement, screen?.parentElement?.parentElement]) {
    // The frame of a tab that doesn't show is there too, with its page covered.
    const isOver = (one: Element) => one.textContent && !one.contains(element) && findSeen(one, WORDS);
    const over = [...(around?.children ?? [])].findLast(isOver);
    if (over) return over;
  }
  return undefined;
}

/** The nearest part of the page around it that has a title. */
function titledAround(element: Element): Element | null {
  let around = element.parentElement;
  while (around && !findSeen(around, HEADINGS)) around = around.parentElement;
  return around;
}

function readTitleOf(place: Element, options?: FocusOptions) {
  // The frame of a tab also holds the list that a detail lies over.
  const heading = place.matches(HEADINGS) ? place : findSeen(place, HEADINGS);
  // A button alone is the place itself, not its words; only these take the focus while it is disabled.
  const words = place.matches('button:enabled') ? place : findSeen(place, WORDS);
  const target = heading ?? findSeen(place, LOADING) ?? words ?? place;
  if (!(target instanceof HTMLElement)) return;
  if (target.tabIndex < 0) target.tabIndex = -1;
  target.focus(options);
}

function giveFocus(element: Element) {
  const heir = heirOf(element);
  const dialog = heir.closest('dialog');
  // In a sheet it is what people go on with, such as the next request.
  const options = { preventScroll: !isByKeyboard && !dialog };
  if (heir === element) return (element as HTMLElement).focus(options);
  // A dialog with a new title shows something else as a whole. Beside an empty place, the next screen may still load.
  const place = dialog && dialog.ariaLabel !== title ? dialog : isEmpty(heir) ? titledAround(heir) : heir;
  if (place) readTitleOf(place, options);
}

const subjectOf = ({ ariaLabel, textContent }: Element) => (ariaLabel ?? textContent ?? '').split(/[.,]/)[0] ?? '';

function noteLeft(element: Element) {
  if (left.includes(element)) return;
  left.push(element);
  subjects.set(element, subjectOf(element));
}

/** Leads back to where the focus was, or to the title above it, without scrolling to what stands there now. */
function leadBackTo(element: Element) {
  if (!element.isConnected || subjectOf(element) === subjects.get(element)) return giveFocus(element);
  const around = titledAround(element);
  if (around) readTitleOf(around, { preventScroll: true });
}

function settle() {
  if (!holder || document.activeElement !== document.body) return;
  if (aside && !holder.isConnected) return giveFocus(aside);
  // A dialog that closes gives the focus back by itself.
  if (holder.isConnected && holder.closest('dialog:not([open])')) return;
  const below = left.at(-1);
  if (holder.isConnected && !isCovered(holder)) {
    // What is busy gets it back when it is done.
    if (!holder.matches(':disabled')) giveFocus(holder);
  } else if (below && !isCovered(heirOf(below))) {
    leadBackTo(below);
  } else if (isCovered(heirOf(holder))) {
    const screen = screenOver(heirOf(holder));
    if (!screen) return;
    if (holder.isConnected) noteLeft(holder);
    readTitleOf(screen);
  } else giveFocus(holder);
}

/** For a dialog that opens: remembers where the focus is. Gives what leads it back there. */
export function rememberFocus(): () => void {
  const opener = document.activeElement;
  if (!opener || opener === document.body) return () => {};
  openers.add(opener);
  return () => {
    openers.delete(opener);
    if (document.activeElement?.matches('body, [inert], [inert] *')) giveFocus(opener);
  };
}

// Rules that take a colour from the theme are tested where there is no page.
if (globalThis.document) {
  document.addEventListener('focusin', ({ target, relatedTarget }) => {
    // The new screen may have taken it by itself.
    if (holder?.isConnected && holder.closest('[inert]') && !holder.closest('dialog')) noteLeft(holder);
    holder = target as Element;
    isByKeyboard = holder.matches(':focus-visible');
    aside = holder.matches(TOAST) ? (aside ?? (relatedTarget as Element | null)) : null;
    title = titleAround(holder);
    left = left.filter((element) => isCovered(heirOf(element)));
  });
  // On its way from one control to the next the focus is nowhere, and what the first one changes then must not call it
  // back. So this comes before the control's own handlers.
  document.addEventListener(
    'focusout',
    ({ relatedTarget }) => {
      if (relatedTarget) holder = relatedTarget as Element;
    },
    { capture: true },
  );
  document.addEventListener('focusout', ({ target }) =>
    queueMicrotask(() => {
      if (document.activeElement !== document.body || holder !== target) return;
      // Somebody has tapped beside a field.
      if (holder?.isConnected && !isCovered(holder) && !holder.matches(':disabled')) holder = null;
      else settle();
    }),
  );
  new MutationObserver((records) => {
    const followed = [...openers, ...left, ...(holder ? [holder] : [])];
    for (const record of records)
      for (const gone of record.removedNodes) {
        // It was only moved.
        if (gone.isConnected) continue;
        for (const element of followed.map(heirOf)) if (gone.contains(element)) heirs.set(element, placeOf(record));
      }
    settle();
  }).observe(document, { childList: true, subtree: true, attributeFilter: ['inert', 'disabled'] });
}
