import { useLayoutEffect } from 'react';

const places = new WeakMap<Element, number>();
const placeOf = (row: Element) => places.get(row) ?? 0;
/** Lists in which rows have come or got another place. */
const changed = new Set<Element>();

/** Moves few rows, and never the one with the focus, which would lose it. */
function putInOrder(list: Element) {
  const fromTheLast = [...list.children].sort((a, b) => placeOf(b) - placeOf(a));
  let next: Element | null = null;
  for (const row of fromTheLast) {
    if (row.nextElementSibling !== next && !row.contains(document.activeElement)) list.insertBefore(row, next);
    next = row;
  }
}

export const useReadingOrder: typeof import('./reading-order').useReadingOrder = (row, place) =>
  useLayoutEffect(() => {
    const element = row.current as unknown as Element | null;
    if (!element?.parentElement) return;
    places.set(element, place);
    if (changed.size === 0) {
      queueMicrotask(() => {
        changed.forEach(putInOrder);
        changed.clear();
      });
    }
    changed.add(element.parentElement);
  }, [row, place]);
