import { Chip } from '#/ui';
import { awaitsMe } from '../proposals/rules';
import type { ViewerSide } from '../proposals/types';
import { lessonStatusChip } from './state';
import type { ScheduledLesson } from './types';

type Props = { lesson: ScheduledLesson; side?: ViewerSide; now: Date };

/** How a lesson stands. A dot marks a proposal that waits for the reader. */
export function LessonChip({ lesson, side = 'staff', now }: Props) {
  const { state, label, tone } = lessonStatusChip(lesson, side, now);
  const { pendingProposal } = lesson;
  return (
    <Chip
      label={label}
      tone={tone}
      dot={state === 'proposal' && !!pendingProposal && awaitsMe(pendingProposal, side)}
    />
  );
}
