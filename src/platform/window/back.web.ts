// Here Back belongs to the browser's history. But what lies over the page goes first, as on a phone.
globalThis.navigation?.addEventListener('navigate', (event) => {
  const uppermost = [...document.querySelectorAll<HTMLDialogElement>('dialog:modal')].at(-1);
  // Asked again and again without anything done in between, a browser leaves all the same.
  if (!uppermost?.requestClose || event.navigationType !== 'traverse' || !event.userInitiated || !event.cancelable)
    return;
  event.preventDefault();
  uppermost.requestClose();
});

export const useBackButton: typeof import('./back').useBackButton = () => {};
