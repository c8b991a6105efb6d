import { StyleSheet, View } from 'react-native';
import { haptic } from '../../platform/touch/haptics';
import { tellNotice } from '../../ui/notices';
import { FormError, OptionRow, Sheet, Text } from '../../ui';
import { space } from '../../ui/theme';
import { useSetDailyGoal } from './queries';

const TITLE = 'Cel dnia';
const OPTIONS = [
  { goal: 1, title: '1 sesja dziennie', meta: 'ok. 5 minut — spokojne tempo' },
  { goal: 2, title: '2 sesje dziennie', meta: 'ok. 10 minut — regularnie do przodu' },
  { goal: 3, title: '3 sesje dziennie', meta: 'ok. 15 minut — dla ambitnych' },
];

type GoalSheetProps = { open: boolean; onClose: () => void; /** The goal as it is now. */ goal: number };

/** How many sessions a day the student aims at. */
export function GoalSheet({ open, onClose, goal }: GoalSheetProps) {
  const save = useSetDailyGoal();
  // Also after a failure: pressed again, it is sent again.
  const chosen = save.isPending || save.isError ? save.variables : goal;

  const close = () => {
    save.reset();
    onClose();
  };
  const choose = (option: (typeof OPTIONS)[number]) => {
    haptic.select();
    if (option.goal === goal) return close();
    save.mutate(option.goal, {
      onSuccess: () => {
        close();
        tellNotice({ title: TITLE, body: option.title });
      },
    });
  };

  return (
    <Sheet open={open} onClose={close} wide="dialog" title={TITLE} subtitle="Ile sesji chcesz robić codziennie?">
      <View role="radiogroup" aria-label={TITLE} style={styles.options}>
        {OPTIONS.map((option) => (
          <OptionRow
            key={option.goal}
            title={option.title}
            meta={option.meta}
            selected={option.goal === chosen}
            disabled={save.isPending}
            onPress={() => choose(option)}
          />
        ))}
      </View>
      {save.isError && <FormError>Nie udało się zmienić celu. Spróbuj ponownie.</FormError>}
      <Text variant="caption" tone="muted">
        Sesja to kilkanaście pytań. Cel możesz zmienić w każdej chwili.
      </Text>
    </Sheet>
  );
}

const styles = StyleSheet.create({ options: { gap: space.sm } });
