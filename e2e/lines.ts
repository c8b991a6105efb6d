import type { Page } from '@playwright/test';

/** Words and "17:00–18:00" that break in their middle, and lines that begin or end with a "·" that can be seen. */
export const brokenLines = (page: Page) =>
  page.evaluate(() => {
    const range = document.createRange();
    const topOf = (node: Text, index: number) => {
      range.setStart(node, index);
      range.setEnd(node, index + 1);
      return [...range.getClientRects()].at(-1)?.top ?? 0;
    };
    const faults = new Set<string>();
    const nodes = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    while (nodes.nextNode()) {
      const node = nodes.currentNode as Text;
      const { parentElement: around, data } = node;
      if (!around?.checkVisibility() || around.closest('script, style, svg')) continue;
      const { bottom } = around.getBoundingClientRect();
      // A small step is that of another font. Below its element a text isn't shown: there "…" stands for it.
      const breaksAt = (index: number) =>
        Math.abs(topOf(node, index) - topOf(node, index - 1)) > 8 && topOf(node, index) < bottom;
      for (const { index } of data.matchAll(/(?<=[\p{L}\p{N}]|\d–)[\p{L}\p{N}]/gu))
        if (breaksAt(index)) faults.add(`${data.slice(0, index)}|${data.slice(index)}`);
      for (const { index } of data.matchAll(/(?<=·\s)\S|(?<=\s)·/gu)) {
        const space = index - 1;
        if (breaksAt(index) || breaksAt(space)) faults.add(`${data.slice(0, index)}|${data.slice(index)}`);
      }
    }
    return [...faults];
  });
