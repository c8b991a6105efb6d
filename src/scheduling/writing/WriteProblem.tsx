import { StyleSheet, View } from 'react-native';
import { useFocusHere } from '#/platform/focus/focus';
import { Button, FormError, Text } from '#/ui';
import { useReadOut } from '#/ui/controls/FormError';
import { sentences } from '#/ui/text/sentences';
import { radius, space, useTheme } from '#/ui/theme';
import { CONFLICT_LINES_LIMIT, conflictLine, conflictTitle, type TimeConflict } from './failures';
import type { useScheduleWrite } from './write';

type Props = {
  write: Pick<ReturnType<typeof useScheduleWrite>, 'busy' | 'error' | 'clash' | 'dropClash'>;
  /** Staff may save over another lesson, students may not. */
  canForce?: boolean;
};

/** Why a change of the schedule was not saved: the lessons in the way of its term, or one sentence. */
export function WriteProblem({ write: { busy, error, clash, dropClash }, canForce = true }: Props) {
  return (
    <>
      {clash && (
        <ConflictNotice
          conflicts={clash.conflicts}
          busy={busy !== null}
          onForce={canForce ? clash.saveAnyway : undefined}
          onCancel={dropClash}
        />
      )}
      <FormError>{error}</FormError>
    </>
  );
}

type ConflictProps = {
  conflicts: readonly TimeConflict[];
  busy: boolean;
  /** Saves all the same. Whoever may not do that isn't told whose lessons are in the way either. */
  onForce?: () => void;
  onCancel: () => void;
  forceLabel?: string;
};

export function ConflictNotice({ conflicts, busy, onForce, onCancel, forceLabel = 'Zapisz mimo to' }: ConflictProps) {
  const { c } = useTheme();
  const shown = onForce ? conflicts.slice(0, CONFLICT_LINES_LIMIT) : [];
  const others = onForce ? conflicts.length - shown.length : 0;
  const title = onForce
    ? conflictTitle(conflicts.length)
    : 'Ten termin koliduje z inną lekcją nauczyciela. Wybierz inny.';
  useReadOut(sentences(title, ...shown.map(conflictLine)), true);

  return (
    <View
      role="alert"
      aria-live="assertive"
      style={[styles.notice, { backgroundColor: c.moveBg, borderColor: c.warnBd }]}
    >
      <Text id={useFocusHere()} variant="caption" weight={600} tone="warn">
        {title}
      </Text>
      {shown.map((conflict) => (
        <Text key={`${conflict.lessonId} ${conflict.startsAt}`} variant="caption">
          {conflictLine(conflict)}
        </Text>
      ))}
      {others > 0 && <Text variant="caption">{`i ${others} więcej`}</Text>}
      <View style={styles.buttons}>
        <Button label="Wróć" variant="ghost" size="sm" disabled={busy} onPress={onCancel} />
        {onForce && <Button label={forceLabel} variant="primary" size="sm" loading={busy} onPress={onForce} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { gap: space.xs, padding: space.md, borderWidth: 1, borderRadius: radius.panel },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: space.sm, marginTop: space.xs },
});
