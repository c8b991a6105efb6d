type Tabs = typeof import('./browser-tabs');

const channel = typeof BroadcastChannel === 'undefined' ? null : new BroadcastChannel('pelvan.session');
channel?.addEventListener('message', ({ data: address }: MessageEvent<string | undefined>) => {
  // What was typed here belongs to whoever has left: the browser must not ask whether to keep it.
  window.addEventListener('beforeunload', (event) => event.stopImmediatePropagation(), { capture: true });
  if (address) location.replace(address);
  else location.reload();
});

export const oneTabAtATime: Tabs['oneTabAtATime'] = async (task) =>
  navigator.locks ? await navigator.locks.request('pelvan.session', task) : task();

// oxlint-disable-next-line unicorn/require-post-message-target-origin -- a channel reaches its own origin only
export const restartOtherTabs: Tabs['restartOtherTabs'] = (address) => channel?.postMessage(address);
