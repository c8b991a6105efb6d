import { useRouter } from 'expo-router';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { studentProposalState } from '#/scheduling/proposals/rules';
import type { NameOf } from '#/session/people/directory';
import { Button, Chip, DateBlock, ListRow, Section } from '#/ui';
import { fmtRange } from '#/ui/dates';
import { dotted } from '#/ui/text/dotted';
import { rowDayLabel } from '../lesson/phase';
import { useLessonTitle } from '../lesson/queries';

function changeLabel(lesson: ScheduledLesson): string | null {
  if (lesson.awaiting) return 'prośba o termin';
  if (lesson.pendingProposal) return studentProposalState(lesson) === 'teacher' ? 'zmiana terminu' : 'propozycja';
  return lesson.moved ? 'przełożona' : null;
}

type Props = {
  lessons: readonly ScheduledLesson[];
  now: Date;
  /** Names the teachers, where there are several. */
  nameOf: NameOf | null;
  onOpen: (lesson: ScheduledLesson) => void;
};

export function NextLessons({ lessons, now, nameOf, onOpen }: Props) {
  const router = useRouter();
  const titleOf = useLessonTitle();
  return (
    <Section
      title="Kolejne lekcje"
      rows
      first
      action={
        <Button
          size="sm"
          variant="ghost"
          label="Wszystkie"
          iconRight="chevronRight"
          onPress={() => router.dismissTo('/lessons')}
        />
      }
    >
      {lessons.map((lesson, index) => {
        const { id, startsAt, endsAt, instructorId } = lesson;
        const change = changeLabel(lesson);
        return (
          <ListRow
            key={id}
            left={<DateBlock iso={startsAt} />}
            title={`${rowDayLabel(startsAt, now)} · ${fmtRange(startsAt, endsAt)}`}
            subtitle={dotted(titleOf(lesson), nameOf?.(instructorId))}
            right={change && <Chip label={change} tone="warn" />}
            rightLabel={change ?? undefined}
            textWidth={160}
            chevron
            last={index === lessons.length - 1}
            onPress={() => onOpen(lesson)}
          />
        );
      })}
    </Section>
  );
}
