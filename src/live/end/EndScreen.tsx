import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { confirm } from '#/platform/dialogs';
import { useFocusHere } from '#/platform/focus/focus';
import { useBackButton } from '#/platform/window/back';
import { lessonSubject } from '#/scheduling/brief/rules';
import { TopicDecisions } from '#/scheduling/brief/TopicDecisions';
import { MARKED_TEXT, statusLabel } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useStoredAbsence } from '#/scheduling/todo/queries';
import { Button, Docked, ScreenForm, FormError, Screen, Segmented, Text } from '#/ui';
import { fmtDayLong, fmtRange } from '#/ui/dates';
import { dotted } from '#/ui/text/dotted';
import { capital } from '#/ui/text/sentences';
import { space, useWindowClass } from '#/ui/theme';
import { useCallWarning } from '../call';
import { CANCELLED_TITLE } from '../rules';
import { useAnalysis } from './analysis';
import { AnalysisCard } from './AnalysisCard';
import { Attendance } from './Attendance';
import { isGroup, isMarked, useFinish, type Outcome } from './finish';
import { FormCard } from './FormCard';

type EndScreenProps = {
  liveSessionId: string;
  lesson?: ScheduledLesson;
  counterpartName?: string;
  /** The lesson was deleted: there is nothing left to save. */
  isGone: boolean;
  /** The session has ended for everyone. */
  isOver: boolean;
  /** The connection was lost. */
  isCutOff: boolean;
  onDone: () => void;
};

const OUTCOMES = [
  { id: 'done', label: 'Zaliczona' },
  { id: 'absent', label: 'Nieobecność' },
] as const satisfies { id: Outcome; label: string }[];

const NOBODY: ReadonlySet<string> = new Set();

const LEAVE_NOTES = { confirm: 'Zamknij', cancel: 'Zostań', destructive: true };
const UNSENT = 'Zamknąć bez wysłania notatek?';
const WAY_OF_NOTES = 'Notatki trafią do analizy AI dopiero po naciśnięciu „Wyślij do analizy AI”.';
const ON_THEIR_WAY = {
  title: 'Notatki są jeszcze wysyłane',
  message: 'Jeśli zamkniesz teraz, a wysyłanie się nie uda, przepadną.',
};

/** After a lesson the teacher marks it and ends it for everyone. */
export function EndScreen({
  liveSessionId,
  lesson,
  counterpartName,
  isGone,
  isOver,
  isCutOff,
  onDone,
}: EndScreenProps) {
  const { isLow } = useWindowClass();
  const [openedAt] = useState(Date.now);
  const [chosen, setOutcome] = useState<Outcome>('done');
  // Until the first tap the list shows the stored attendance, which may load late.
  const [tapped, setTapped] = useState<ReadonlySet<string> | null>(null);
  const stored = lesson && isMarked(lesson) ? lesson : null;
  const ofGroup = lesson && isGroup(lesson);
  // In a group each student is marked, whatever was chosen before the lesson had loaded.
  const outcome = stored ? (stored.status === 'COMPLETED' ? 'done' : 'absent') : ofGroup ? 'done' : chosen;
  const recorded = useStoredAbsence(lesson);
  const absent = stored ? recorded.absent : (tapped ?? recorded.absent ?? NOBODY);
  const analysis = useAnalysis(liveSessionId, outcome === 'done');
  const discardNotes = () => analysis.hasUnsent && analysis.setNotes('');
  const close = () => {
    discardNotes();
    onDone();
  };
  const { finish, isSaving, errorWhile } = useFinish({
    liveSessionId,
    lesson,
    outcome,
    absent: absent ?? NOBODY,
    onDone: close,
  });

  // Most teachers want to return to a lesson that is still running or hasn't started.
  const isEarly = lesson !== undefined && openedAt < Date.parse(lesson.startsAt);
  const isCancelled = lesson?.status === 'CANCELLED';
  const goesOn = !isOver && !isCancelled && (isCutOff || isEarly);
  const reason = isCutOff ? 'Połączenie przerwane' : 'Lekcja jeszcze się nie zaczęła';
  const line =
    lesson &&
    dotted(
      lesson.topic?.trim() || 'Lekcja',
      counterpartName,
      fmtDayLong(lesson.startsAt),
      fmtRange(lesson.startsAt, lesson.endsAt),
    );

  const leave = async (way: () => unknown) => {
    if (analysis.hasUnsent && !isGone) {
      const unsent = { title: UNSENT, message: analysis.canOrder ? WAY_OF_NOTES : undefined };
      if (!(await confirm({ ...LEAVE_NOTES, ...(analysis.isBusy ? ON_THEIR_WAY : unsent) }))) return;
    }
    way();
  };
  useBackButton(() => void leave(close));
  useCallWarning(isGone ? undefined : 'Formularz po lekcji zamknie się bez zapisu.');

  return (
    <ScreenForm onDiscard={discardNotes}>
      <Screen maxWidth={640}>
        <View style={{ gap: space.md, paddingTop: space.lg }}>
          <Text id={useFocusHere()} variant="screen" tone="hi" role="heading" aria-level={1}>
            {isCancelled ? CANCELLED_TITLE : goesOn ? reason : 'Lekcja zakończona'}
          </Text>
          <Text tone="muted">{line}</Text>
          <FormCard title="Obecność">
            {lesson && ofGroup && !isCancelled ? (
              <Attendance
                lesson={lesson}
                absent={absent}
                stored={recorded}
                isStored={stored !== null}
                onChange={setTapped}
              />
            ) : stored ? (
              <Text weight={600}>{capital(statusLabel(stored))}</Text>
            ) : (
              <Segmented accessibilityLabel="Obecność" items={OUTCOMES} value={outcome} onChange={setOutcome} />
            )}
            {stored && stored.status !== 'CANCELLED' && (
              <Text variant="caption" tone="muted">
                {MARKED_TEXT}
              </Text>
            )}
          </FormCard>
          {lesson && outcome === 'done' && lessonSubject(lesson) && (
            <FormCard title="Temat lekcji">
              <TopicDecisions lesson={lesson} held />
            </FormCard>
          )}
          {!isGone && <AnalysisCard {...analysis} />}
        </View>
        {/* Whatever comes above them, neither button takes the other's place under a finger. */}
        <Docked>
          <View style={{ gap: space.sm }}>
            <FormError>{errorWhile(!isGone)}</FormError>
            <View style={{ gap: space.sm, flexDirection: isLow ? 'row' : 'column' }}>
              {!isGone && (
                <Button
                  label="Zapisz i zamknij lekcję"
                  variant={goesOn ? 'secondary' : 'primary'}
                  size="lg"
                  block
                  loading={isSaving}
                  onPress={() => void leave(finish)}
                  style={isLow && styles.half}
                />
              )}
              <Button
                label="Wróć bez kończenia"
                variant={goesOn || isGone ? 'primary' : 'ghost'}
                size="lg"
                block
                // What is being saved ends the lesson.
                disabled={isSaving}
                onPress={() => void leave(close)}
                style={isLow && styles.half}
              />
            </View>
          </View>
        </Docked>
      </Screen>
    </ScreenForm>
  );
}

// Side by side, where a phone held sideways has no height to spare.
const styles = StyleSheet.create({ half: { flex: 1 } });
