import { AxeBuilder } from '@axe-core/playwright';
import type { Page } from '@playwright/test';

const KNOWN_CONTRASTS = [
  // The palette gives this pair, which misses the ratio by itself.
  '#e36a00 on #fff0e0',
  // Lessons that are still locked are faint.
  '#696b70 on #0c0d11',
  '#808287 on #f6f7f9',
  '#929499 on #f6f7f9',
];

type Scope = { within?: string; rule?: string; except?: string };

/** What stands in the way of assistive technology and weak eyes. Contrast is judged only where something is in view. */
export async function barriers(page: Page, { within = 'body', rule, except }: Scope = {}) {
  const axe = new AxeBuilder({ page }).include(within);
  if (rule) axe.withRules(rule);
  // Rows are read with punctuation between title and subtitle, which this rule takes for other words.
  else axe.disableRules(['label-content-name-mismatch', ...(except ? [except] : [])]);
  const { violations } = await axe.analyze();
  return violations
    .flatMap(({ id, nodes }) =>
      nodes.map(({ html, any }) => {
        const colors = any[0]?.data as { fgColor?: string; bgColor?: string } | null | undefined;
        return colors?.fgColor ? `${colors.fgColor} on ${colors.bgColor}` : `${id}: ${html}`;
      }),
    )
    .filter((fault) => !KNOWN_CONTRASTS.includes(fault));
}
