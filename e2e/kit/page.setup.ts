/*
 * Builds the kit page into dist-kit within three minutes.
 */
import { test } from '@playwright/test';
import { buildWeb } from '../../scripts/tools.mjs';

test('the kit page can be built', async () => {
  test.setTimeout(180_000);
  await buildWeb('dist-kit', './kit');
});
