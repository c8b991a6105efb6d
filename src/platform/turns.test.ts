import { expect, test } from 'vitest';
import { createTurns } from './turns';

test('work waits for what was given before it, and outlives its failure', async () => {
  const inTurn = createTurns();
  const steps: string[] = [];
  const first = inTurn(async () => {
    steps.push('first begins');
    await new Promise((resolve) => setTimeout(resolve));
    steps.push('first fails');
    throw new Error('no');
  });
  const second = inTurn(async () => steps.push('second begins'));
  await expect(first).rejects.toThrow('no');
  expect(await second).toBe(3);
  expect(steps).toEqual(['first begins', 'first fails', 'second begins']);
});
