import { defineConfig } from '@playwright/test';

// The phone stands where the school does.
process.env.TZ = 'Europe/Warsaw';

export default defineConfig({
  testDir: 'runs',
  outputDir: '../../test-results/phone',
  fullyParallel: true,
  workers: 4,
  timeout: 60_000,
  forbidOnly: Boolean(process.env.CI),
});
