import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { haptic } from '#/platform/touch/haptics';
import { FormError, OptionRow, Sheet, Text, useOpened } from '#/ui';
import { useSheetWrite } from '#/ui/sheet-write';
import { space } from '#/ui/theme';
import { useSetDailyGoal } from './queries';

const TITLE = 'Cel dnia';
const OPTIONS = [
  { goal: 1, title: '1 sesja dziennie', meta: 'ok. 5 minut — spokojne tempo' },
  { goal: 2, title: '2 sesje dziennie', meta: 'ok. 10 minut — regularnie do przodu' },
  { goal: 3, title: '3 sesje dziennie', meta: 'ok. 15 minut — dla ambitnych' },
];

type GoalSheetProps = {
  open: boolean;
  onClose: () => void;
  courseId: string;
  /** As it is now. */
  goal: number;
};

/** How many sessions a day the student aims at. What went wrong in one opening is not told in the next. */
export function GoalSheet(props: GoalSheetProps) {
  const { opening } = useOpened(null, props.open ? 'open' : null);
  const { mutateAsync, isPending, variables } = useSetDailyGoal();
  // One that is still on its way when the sheet opens again is what the student has chosen.
  const goal = isPending ? variables : props.goal;
  return <GoalForm key={opening} {...props} goal={goal} onSave={mutateAsync} />;
}

type FormProps = GoalSheetProps & { onSave: ReturnType<typeof useSetDailyGoal>['mutateAsync'] };

function GoalForm({ open, onClose, goal, onSave }: FormProps) {
  const { run, busy, error } = useSheetWrite(open);
  const [wanted, setWanted] = useState(goal);
  // Also after a failure: pressed again, it is sent again.
  const chosen = busy || error ? wanted : goal;

  const choose = (option: (typeof OPTIONS)[number]) => {
    haptic.select();
    if (option.goal === goal) return onClose();
    setWanted(option.goal);
    void run({
      send: () => onSave(option.goal),
      lost: 'Nie udało się zmienić celu.',
      failed: () => 'Nie udało się zmienić celu. Spróbuj ponownie.',
      notice: () => ({ title: TITLE, body: option.title }),
      isSeen: true,
      done: onClose,
    });
  };

  return (
    <Sheet open={open} onClose={onClose} wide="dialog" title={TITLE} subtitle="Ile sesji chcesz robić codziennie?">
      <View role="radiogroup" aria-label={TITLE} style={styles.options}>
        {OPTIONS.map((option) => (
          <OptionRow
            key={option.goal}
            title={option.title}
            meta={option.meta}
            selected={option.goal === chosen}
            disabled={busy !== null}
            onPress={() => choose(option)}
          />
        ))}
      </View>
      <FormError>{error}</FormError>
      <Text variant="caption" tone="muted">
        Sesja to kilkanaście pytań. Cel możesz zmienić w każdej chwili.
      </Text>
    </Sheet>
  );
}

const styles = StyleSheet.create({ options: { gap: space.sm } });
