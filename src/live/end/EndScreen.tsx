import { useState } from 'react';
import { View } from 'react-native';
import { useFocusHere } from '#/platform/focus/focus';
import { lessonSubject } from '#/scheduling/brief/rules';
import { TopicDecisions } from '#/scheduling/brief/TopicDecisions';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { absentIds } from '#/scheduling/todo/rules';
import { Button, FormError, Screen, Segmented, Text } from '#/ui';
import { fmtDayLong, fmtRange } from '#/ui/dates';
import { dotted } from '#/ui/text/dotted';
import { space } from '#/ui/theme';
import { AnalysisCard } from './AnalysisCard';
import { Attendance } from './Attendance';
import { isGroup, useFinish, type Outcome } from './finish';
import { FormCard } from './FormCard';

type EndScreenProps = {
  liveSessionId: string;
  lesson?: ScheduledLesson;
  counterpartName?: string;
  /** The connection was lost, while the lesson goes on. */
  isCutOff: boolean;
  onDone: () => void;
};

const OUTCOMES = [
  { id: 'done', label: 'Zaliczona' },
  { id: 'absent', label: 'Nieobecność' },
] as const satisfies { id: Outcome; label: string }[];

/** After a lesson its teacher says how it went, and ends it for everyone. */
export function EndScreen({ liveSessionId, lesson, counterpartName, isCutOff, onDone }: EndScreenProps) {
  const [chosen, setOutcome] = useState<Outcome>('done');
  // Of a group each student is marked, whatever was chosen before it was known to be one.
  const outcome = lesson && isGroup(lesson) ? 'done' : chosen;
  // Until the first tap the list follows the record, which may come late.
  const [tapped, setTapped] = useState<ReadonlySet<string> | null>(null);
  const absent = tapped ?? absentIds(lesson?.attendance);
  const { finish, isSaving, error } = useFinish({ liveSessionId, lesson, outcome, absent, onDone });
  const line =
    lesson &&
    dotted(
      lesson.topic?.trim() || 'Lekcja',
      counterpartName,
      fmtDayLong(lesson.startsAt),
      fmtRange(lesson.startsAt, lesson.endsAt),
    );

  const save = (
    <Button
      key="save"
      label="Zapisz i zamknij lekcję"
      variant={isCutOff ? 'secondary' : 'primary'}
      size="lg"
      block
      loading={isSaving}
      onPress={() => void finish()}
    />
  );
  const back = (
    <Button
      key="back"
      label="Wróć bez kończenia"
      variant={isCutOff ? 'primary' : 'ghost'}
      size={isCutOff ? 'lg' : 'md'}
      block
      onPress={onDone}
    />
  );

  return (
    <Screen maxWidth={640}>
      <View style={{ gap: space.md, paddingTop: space.lg }}>
        <Text id={useFocusHere()} variant="screen" tone="hi" role="heading" aria-level={1}>
          {isCutOff ? 'Połączenie przerwane' : 'Lekcja zakończona'}
        </Text>
        <Text tone="muted">{line}</Text>
        {isCutOff && back}
        <FormCard title="Obecność">
          {lesson && isGroup(lesson) ? (
            <Attendance lesson={lesson} absent={absent} onChange={setTapped} />
          ) : (
            <Segmented accessibilityLabel="Obecność" items={OUTCOMES} value={outcome} onChange={setOutcome} />
          )}
        </FormCard>
        {lesson && outcome === 'done' && lessonSubject(lesson) && (
          <FormCard title="Temat lekcji">
            <TopicDecisions lesson={lesson} held />
          </FormCard>
        )}
        <AnalysisCard lessonId={liveSessionId} disabled={outcome === 'absent'} />
        <FormError>{error}</FormError>
        {save}
        {!isCutOff && back}
      </View>
    </Screen>
  );
}
