// The path as a list: a header for each module, then its lessons, swaying left and right along one line.

import { isTest, nodesOf } from './build';
import type { LearningPath, PathModule, PathNode } from './types';

const NODE_OFFSETS = [0, 22, 36, 22] as const;

type ModuleRow = {
  type: 'module';
  key: string;
  module: PathModule;
  /** Lessons with questions, and how many of them are mastered; none as long as nobody knows. */
  mastered: number;
  total: number;
  first: boolean;
  /** Lessons of every kind, and how many of them are done, likewise. */
  done: number;
  lessons: number;
};

type NodeRow = {
  type: 'node';
  key: string;
  node: PathNode;
  x: number;
  /** Where the line comes from and goes to; null at the ends of a module. */
  prevX: number | null;
  nextX: number | null;
  current: boolean;
  next: boolean;
  walkedIn: boolean;
  walkedOut: boolean;
};

export type PathRow = ModuleRow | NodeRow;

const nodeOffset = (index: number): number => NODE_OFFSETS.at(index % NODE_OFFSETS.length) ?? 0;

function moduleProgress({ nodes }: Pick<PathModule, 'nodes'>) {
  const practised = nodes.filter((node) => !isTest(node) && node.state !== 'empty');
  return { mastered: practised.filter((node) => node.state === 'mastered').length, total: practised.length };
}

const hasProgress = ({ classState, state }: PathNode) =>
  classState === 'done' || state === 'mastered' || state === 'learning';

/** How far the student has come: the place of the current lesson, else of the last one with any progress. */
function walkedTo({ currentLessonId }: LearningPath, nodes: readonly PathNode[]): number {
  const current = nodes.findIndex((node) => node.lessonId === currentLessonId);
  return current >= 0 ? current : nodes.findLastIndex(hasProgress);
}

export function pathRows(path: LearningPath, nextLessonId: string | null = null): PathRow[] {
  const walked = walkedTo(path, nodesOf(path));
  let before = 0;
  return path.modules.flatMap((module, moduleIndex): PathRow[] => {
    const { nodes } = module;
    const start = before;
    before += nodes.length;
    return [
      {
        type: 'module',
        key: `m-${module.id}`,
        module,
        // Read as notes, a lesson has nothing to master, also while it is locked.
        ...(path.classic || !path.isKnown ? { mastered: 0, total: 0 } : moduleProgress(module)),
        first: moduleIndex === 0,
        done: nodes.filter((node) => node.classState === 'done').length,
        lessons: path.isKnown ? nodes.length : 0,
      },
      ...nodes.map((node, index): PathRow => {
        const isLast = index === nodes.length - 1;
        return {
          type: 'node',
          key: `n-${node.lessonId}`,
          node,
          x: nodeOffset(index),
          prevX: index === 0 ? null : nodeOffset(index - 1),
          nextX: isLast ? null : nodeOffset(index + 1),
          current: node.lessonId === path.currentLessonId,
          next: node.lessonId === nextLessonId && node.unlocked,
          walkedIn: index > 0 && start + index <= walked,
          walkedOut: !isLast && start + index + 1 <= walked,
        };
      }),
    ];
  });
}
