// What waits for whom at the school, and what its AI has cost.

import { expect, test } from 'vitest';
import type { SentArtifact } from '#/courses/artifacts/api';
import type { SentWallet } from '#/review/credits/queries';
import { school } from '../../test/school';

/**
 * Asks the school's API as particular accounts and checks that answers which must agree do so: the
 * counts of a queue with the items in it, the summaries with who may review them, and the charges
 * of a cycle with what is missing from the plan's lot.
 */
type List<Item = unknown> = { items: Item[] };

test.each([
  ['/submissions/review-queue/counts', '/submissions/review-queue?limit=100&status=SUBMITTED'],
  ['/daily-reports/counts', '/daily-reports?limit=100&reviewed=false'],
])('%s tells teachers of the work in their courses, and the owner of all', async (counts, queue) => {
  for (const [account, whose] of [
    ['oliwia', '&mine=true'],
    ['jadwiga', ''],
  ] as const) {
    // The total is held against a single page, so this comparison needs a queue that fits in the
    // limit of 100.
    const { items } = await school.call<List>(account, queue + whose);
    expect(await school.call(account, counts)).toEqual({ total: items.length });
  }
});

test.each([
  ['kacper', 1],
  ['oliwia', 0],
  ['jadwiga', 1],
] as const)('the summary of Kacper’s lesson waits for him and the owner: %s has %i', async (account, count) => {
  const { items } = await school.call<List<SentArtifact>>(account, '/ai-artifacts');
  expect(items.filter(({ status }) => status === 'PENDING_REVIEW')).toHaveLength(count);
});

test('what is gone from the plan’s credits was charged since they were renewed', async () => {
  const { cycle, lots } = await school.call<SentWallet>('jadwiga', '/ai-credits');
  // The first lot is taken as the plan's, so the order of the lots matters.
  const [plan] = lots!;
  const charged = await school.call('jadwiga', `/ai-credits/charges/summary?from=${cycle!.startedAt}`);
  expect(charged).toMatchObject({ totalCharged: plan!.granted - plan!.remaining });
});
