import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { errorMessage } from '#/api/error-text';
import { useTodoActions } from '#/scheduling/todo/queries';
import { freedHeadline, freedOffer } from '#/scheduling/todo/rules';
import type { FreedSlot } from '#/scheduling/todo/types';
import { requestErrorMessage, schedulingCode } from '#/scheduling/writing/failures';
import { useScheduleWrite } from '#/scheduling/writing/write';
import type { NameOf } from '#/session/people/directory';
import { Button, Chip, FormError, Text, WithEnd } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import { HomeCard } from './HomeCard';

/** The student already has a proposal for this lesson. */
const isPending = (failure: unknown) => schedulingCode(failure) === 'proposal_already_pending';

const offerFailure = (failure: unknown) =>
  schedulingCode(failure) === 'plan_stale'
    ? 'Ten termin przestał pasować — lista się odświeży.'
    : requestErrorMessage(failure, errorMessage(failure, 'Nie udało się wysłać propozycji.'));

type Props = { slots: readonly FreedSlot[]; nameOf: NameOf };

/** Times that became free, and who could come then. */
export function FreedSlots({ slots, nameOf }: Props) {
  const { c } = useTheme();
  const { proposeFreed } = useTodoActions();
  const { run, busy, last, errorWhile } = useScheduleWrite();
  const [sent, setSent] = useState<readonly string[]>([]);
  const shown = slots.filter(({ state }) => state !== 'NO_CANDIDATE');
  const error = errorWhile(!slots.some(({ lessonId, state }) => lessonId === last && state === 'PROPOSED'));
  if (shown.length === 0) return null;

  const propose = (lessonId: string, candidateLessonId: string) =>
    run({
      key: lessonId,
      send: () =>
        proposeFreed.mutateAsync({ lessonId, candidateLessonId }).catch((failure: unknown) => {
          // Somebody has asked the student already: that is what was wanted.
          if (!isPending(failure)) throw failure;
        }),
      notice: () => ({ title: 'Propozycja wysłana' }),
      isSeen: true,
      // Once this student has refused, another one may be next for the same time.
      done: () => setSent((before) => [...before, lessonId + candidateLessonId]),
      lost: 'Nie udało się wysłać propozycji.',
      failed: offerFailure,
    });

  return (
    <HomeCard title="Wolne terminy">
      {shown.map((slot, index) => {
        const { lessonId, state, candidate } = slot;
        const name = candidate?.studentName ?? nameOf(candidate?.studentId) ?? 'Uczeń';
        return (
          <View key={lessonId} style={[styles.row, index > 0 && [styles.further, { borderTopColor: c.line }]]}>
            <Text weight={600}>{freedHeadline(slot)}</Text>
            <WithEnd
              textWidth={130}
              end={
                state === 'PROPOSED' || sent.includes(lessonId + candidate?.lessonId) ? (
                  <Chip label="wysłano" tone="warn" />
                ) : (
                  <Button
                    label="Zaproponuj"
                    accessibilityLabel={`Zaproponuj: ${name}`}
                    variant="primary"
                    size="sm"
                    loading={busy === lessonId}
                    disabled={busy !== null || !candidate}
                    onPress={() => candidate && void propose(lessonId, candidate.lessonId)}
                    style={styles.button}
                  />
                )
              }
            >
              <Text variant="caption" tone="muted">
                {freedOffer(slot, name)}
              </Text>
            </WithEnd>
          </View>
        );
      })}
      {error && (
        <View style={styles.error}>
          <FormError>{error}</FormError>
        </View>
      )}
    </HomeCard>
  );
}

const styles = StyleSheet.create({
  row: { gap: space.xs, paddingBottom: space.md, paddingHorizontal: space.md },
  further: { borderTopWidth: 1, paddingTop: space.md },
  button: { alignSelf: 'center' },
  error: { paddingHorizontal: space.md, paddingBottom: space.md },
});
