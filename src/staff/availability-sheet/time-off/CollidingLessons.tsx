import { StyleSheet, View } from 'react-native';
import { studentLabel } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { Card, ChoiceChip, Labeled, OptionRow, Text } from '#/ui';
import { fmtStart } from '#/ui/dates';
import { space } from '#/ui/theme';
import type { CollisionDecision } from './rules';
import type { TimeOff } from './time-off';

/** What becomes of each lesson that falls into the time off. */
export function CollidingLessons({ timeOff }: { timeOff: TimeOff }) {
  const { colliding, decisions, decide, nameOf, note } = timeOff;
  const hasNote = note.trim() !== '';
  if (colliding.length === 0) return null;

  const decideAll = (decisionOf: (lesson: ScheduledLesson) => CollisionDecision) =>
    decide(colliding.map((lesson) => [lesson.id, decisionOf(lesson)]));

  return (
    <Labeled label={`Kolidujące lekcje (${colliding.length})`}>
      <View style={styles.all}>
        <ChoiceChip
          label="Wszystkie: poproś o wybór terminu"
          onPress={() => decideAll(({ studentId }) => (studentId ? 'student' : 'self'))}
        />
        <ChoiceChip label="Wszystkie: odwołaj lekcję" onPress={() => decideAll(() => 'cancel')} />
      </View>
      {colliding.map((lesson) => (
        <LessonDecision
          key={lesson.id}
          lesson={lesson}
          name={studentLabel(lesson, nameOf)}
          decision={decisions.get(lesson.id)}
          hasNote={hasNote}
          onDecide={(decision) => decide([[lesson.id, decision]])}
        />
      ))}
    </Labeled>
  );
}

type Props = {
  lesson: ScheduledLesson;
  name: string;
  decision: CollisionDecision | undefined;
  hasNote: boolean;
  onDecide: (decision: CollisionDecision) => void;
};

function LessonDecision({ lesson: { startsAt, studentId }, name, decision, hasNote, onDecide }: Props) {
  const title = `${fmtStart(startsAt)} · ${name}`;
  const option = (one: CollisionDecision) => ({ selected: decision === one, onPress: () => onDecide(one) });
  return (
    <Card kind="panel">
      <View role="radiogroup" aria-label={title} style={{ gap: space.xs }}>
        <Text variant="row" weight={600}>
          {title}
        </Text>
        {studentId && (
          <OptionRow
            {...option('student')}
            title="Poproś ucznia o wybór terminu"
            meta="Uczeń wybierze nowy termin z Twoich wolnych godzin; do tego czasu lekcja zostaje."
          />
        )}
        <OptionRow
          {...option('self')}
          title="Przeniosę później"
          meta="Lekcja zostaje w wolnym do czasu przeniesienia."
        />
        <OptionRow
          {...option('cancel')}
          title="Odwołaj lekcję"
          meta={hasNote ? 'Z notatką — powodem wolnego.' : undefined}
        />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({ all: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm } });
