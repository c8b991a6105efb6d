import { defineConfig } from '@playwright/test';
import type { Options } from './fixtures.ts';

// The phone stands where the school does.
process.env.TZ = 'Europe/Warsaw';

export default defineConfig<Options>({
  projects: [
    { name: 'app', testMatch: 'runs/*.spec.ts' },
    // What has no screen yet is tried on the kit's page.
    { name: 'kit page', testMatch: 'runs/kit/page.setup.ts' },
    { name: 'kit', testMatch: 'runs/kit/*.spec.ts', use: { build: 'dist-phone-kit' }, dependencies: ['kit page'] },
  ],
  outputDir: '../../test-results/phone',
  fullyParallel: true,
  workers: 4,
  // A busy machine takes its time, and sometimes too much of it.
  timeout: 60_000,
  retries: 2,
  expect: { timeout: 15_000 },
  forbidOnly: Boolean(process.env.CI),
});
