import { Hono } from 'hono';
import { onReset } from './base/state.ts';

const usual = {
  minVersion: '0.1.0',
  latestVersion: '0.1.0',
  android: { storeUrl: 'https://play.google.com/store/apps/details?id=app.pelvan' },
};

let current: unknown = usual;
onReset(() => {
  current = usual;
});

/** Publishes another document; null takes it away. */
export const setMobileConfig = (document: unknown) => {
  current = document;
};

export const mobileConfig = new Hono().get('/.well-known/pelvan-mobile.json', (c) =>
  current === null ? c.notFound() : c.json(current),
);
