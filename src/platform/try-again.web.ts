// Code that did not arrive is asked for again only by a new page. Offline there would be none.
export const tryAgain: typeof import('./try-again').tryAgain = (draw) =>
  navigator.onLine ? location.reload() : void draw();
