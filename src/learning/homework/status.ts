import type { ChipTone } from '#/ui';
import { homeworkChip } from './texts';
import type { CodeTaskStatus, HomeworkItem } from './types';

const CODE_TASK_STATUS: Record<CodeTaskStatus, { label: string; tone: ChipTone }> = {
  TODO: { label: 'Do zrobienia', tone: 'neutral' },
  IN_PROGRESS: { label: 'W trakcie', tone: 'pend' },
  NEEDS_FIX: { label: 'Do poprawy', tone: 'danger' },
  IN_REVIEW: { label: 'Do sprawdzenia', tone: 'warn' },
  PASSED: { label: 'Zaliczone', tone: 'ok' },
  FAILED: { label: 'Niezaliczone', tone: 'danger' },
  EXCUSED: { label: 'Zwolnione', tone: 'neutral' },
};

/** How the student stands in a task; in one that is solved in the code editor, how its tests stand. */
export function homeworkStatusChip(item: HomeworkItem): { label: string; tone: ChipTone; dot: boolean } | null {
  const { codeTask } = item.assignment;
  if (!codeTask) return { ...homeworkChip(item), dot: false };
  const { status } = codeTask;
  // A newer server may know more of them.
  const chip = status && Object.hasOwn(CODE_TASK_STATUS, status) ? CODE_TASK_STATUS[status] : null;
  return chip && { ...chip, dot: status === 'EXCUSED' };
}
