// A live region is read when its text changes after it was put on the page, hence the two steps.
const SETTLE_MS = 100;
const KEEP_MS = 5_000;

export const announce: typeof import('./announce').announce = (text) => {
  if (!text) return;
  // While a dialog is open, screen readers see nothing outside it.
  const place = [...document.querySelectorAll('dialog[open]')].at(-1) ?? document.body;
  const host = document.createElement('div');
  host.style.cssText = 'position: fixed; width: 1px; height: 1px; overflow: hidden; clip-path: inset(50%)';
  const region = document.createElement('div');
  region.ariaLive = 'assertive';
  // Most announced texts are on the page too. The closed root keeps this copy out of searches.
  host.attachShadow({ mode: 'closed' }).append(region);
  place.append(host);
  setTimeout(() => region.append(text), SETTLE_MS);
  setTimeout(() => host.remove(), KEEP_MS);
};
