import { afterEach, expect, test, vi } from 'vitest';
import { contentAiLabel } from '#/ui/marks/ai-label';
import { fetchCurriculumLesson } from './queries';

vi.mock('#/platform/build-config', () => ({ appVersion: '1.2.3' }));
afterEach(() => vi.unstubAllGlobals());

test('what AI has made is marked, unless the school says that it needs no mark', async () => {
  const materials = [{ origin: 'AI' }, { origin: 'AI', aiLabel: null }, { aiLabel: 'AI_ASSISTED_REVIEWED' }];
  vi.stubGlobal('fetch', async () => Response.json({ id: 'a', origin: 'AI', aiLabel: null, materials }));
  const lesson = await fetchCurriculumLesson('c', 'a');
  expect([lesson, ...(lesson?.materials ?? [])].map(contentAiLabel)).toEqual([
    null,
    'AI_GENERATED',
    null,
    'AI_ASSISTED_REVIEWED',
  ]);
});
