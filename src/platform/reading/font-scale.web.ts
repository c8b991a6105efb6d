import { useSyncExternalStore } from 'react';

type FontScale = typeof import('./font-scale');

// The browser's setting is the size of the page's root. Everything in the app is measured in px, which ignore it.
const USUAL_PX = 16;

let scale = 1;
const listeners = new Set<() => void>();

const measure = () => {
  scale = parseFloat(getComputedStyle(document.documentElement).fontSize) / USUAL_PX || 1;
  listeners.forEach((listener) => listener());
};

if (globalThis.ResizeObserver) {
  const probe = document.createElement('div');
  probe.style.cssText = 'position: fixed; width: 1rem; visibility: hidden';
  document.documentElement.append(probe);
  new ResizeObserver(measure).observe(probe);
  measure();
}

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

export const fontScale: FontScale['fontScale'] = () => scale;
export const useFontScale: FontScale['useFontScale'] = () => useSyncExternalStore(subscribe, fontScale);
export const useTextScale = useFontScale;

export const useScaledFont: FontScale['useScaledFont'] = ({ fontSize, lineHeight }, most) => {
  const by = Math.min(useFontScale(), most);
  if (by === 1) return undefined;
  return { ...(fontSize && { fontSize: fontSize * by }), ...(lineHeight && { lineHeight: lineHeight * by }) };
};
