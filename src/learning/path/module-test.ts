import { findNode } from './next';
import type { LearningPath, PathNode } from './types';

/** The test that closes the module right after the lesson. */
export function moduleTestAfter(path: LearningPath, lessonId: string): PathNode | null {
  const node = findNode(path, lessonId);
  if (!node || node.state === 'test') return null;
  const nodes = path.modules.find((module) => module.nodes.includes(node))?.nodes ?? [];
  const after = nodes.slice(nodes.indexOf(node) + 1);
  return (after.every(({ state }) => state === 'test') && after[0]) || null;
}
