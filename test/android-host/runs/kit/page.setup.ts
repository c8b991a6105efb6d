import { test } from '@playwright/test';
import { buildPhone } from '../../../../scripts/tools.mjs';

test('the kit page can be built for the phone', async () => {
  test.setTimeout(180_000);
  await buildPhone('dist-phone-kit', './kit');
});
