import { useNow } from '#/platform/clock';
import { Text } from '#/ui';
import { roomPalette } from '#/ui/theme';
import type { Person } from '../media/people';
import { clockText, type LessonTime } from './rules';

export type ClockProps = LessonTime & { people: readonly Person[]; isCancelled: boolean; compact?: boolean };

/** Only the small call needs it: in the room, a banner says so. */
const CANCELLED = { main: 'lekcja odwołana', rest: '', isOver: false };

export function Clock({ people, isCancelled, compact = false, ...time }: ClockProps) {
  const now = useNow(1000);
  const clock = isCancelled ? compact && CANCELLED : clockText(time, people, now.getTime());
  if (!clock) return null;
  return (
    <Text
      variant="label"
      tone="inherit"
      align={compact ? 'center' : undefined}
      numberOfLines={compact ? 2 : 1}
      style={{ color: clock.isOver ? roomPalette.over : roomPalette.text2 }}
    >
      {compact ? clock.main : `${clock.main} · ${clock.rest}`}
    </Text>
  );
}
