// The package listens for a change of the connection's kind, which desktop browsers do not report when it is lost.
export const watchOnline: typeof import('./network').watchOnline = (listener) => {
  const tell = () => listener(navigator.onLine ?? true);
  tell();
  globalThis.addEventListener?.('online', tell);
  globalThis.addEventListener?.('offline', tell);
  return () => {
    globalThis.removeEventListener?.('online', tell);
    globalThis.removeEventListener?.('offline', tell);
  };
};
