import { useState } from 'react';
import { View } from 'react-native';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { studentProposalState } from '#/scheduling/proposals/rules';
import { Card, Chip, DateBlock, ListRow, SectionTitle } from '#/ui';
import { fmtRange, plural, relativeDayLabel } from '#/ui/dates';
import { space } from '#/ui/theme';
import { useLessonTitle } from '../lesson/queries';

const UPCOMING_ROWS = 8;

const CHANGE = { none: null, teacher: 'zmiana terminu', open: 'wybierz termin', student: 'propozycja' };

type Props = { lessons: readonly ScheduledLesson[]; now: Date; onOpen: (lesson: ScheduledLesson) => void };

export function UpcomingLessons({ lessons, now, onOpen }: Props) {
  const titleOf = useLessonTitle();
  const [isWhole, setWhole] = useState(false);
  const shown = isWhole ? lessons : lessons.slice(0, UPCOMING_ROWS);
  const hidden = lessons.length - shown.length;
  return (
    <View style={{ gap: space.sm }}>
      <SectionTitle title={`Kolejne terminy · ${plural(lessons.length, 'lekcja', 'lekcje', 'lekcji')}`} />
      <Card kind="rows">
        {shown.map((lesson, index) => {
          const { id, startsAt, endsAt, awaiting } = lesson;
          const change = awaiting ? 'prośba o termin' : CHANGE[studentProposalState(lesson)];
          return (
            <ListRow
              key={id}
              left={<DateBlock iso={startsAt} />}
              title={`${fmtRange(startsAt, endsAt)} · ${relativeDayLabel(startsAt, now)}`}
              subtitle={titleOf(lesson, 'Lekcja bez tematu')}
              right={change && <Chip label={change} tone="warn" />}
              rightLabel={change ?? undefined}
              textWidth={160}
              chevron
              last={hidden === 0 && index === shown.length - 1}
              onPress={() => onOpen(lesson)}
            />
          );
        })}
        {hidden > 0 && <ListRow title={`+${hidden} kolejnych`} last onPress={() => setWhole(true)} />}
      </Card>
    </View>
  );
}
