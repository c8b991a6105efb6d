import { submitActionLabel } from '#/learning/homework/texts';
import { ActionLine } from '#/learning/ui/ActionLine';
import { Card, Rise } from '#/ui';
import { useTheme } from '#/ui/theme';

type HandInCardProps = {
  /** How many tasks are open, once that is known. */
  open: number | undefined;
  isError: boolean;
  onOpen: () => void;
};

/** The way to the homework that waits. */
export function HandInCard({ open, isError, onOpen }: HandInCardProps) {
  const { c } = useTheme();
  const isDone = open === 0;
  const waits = open !== undefined && !isDone;
  return (
    <Rise index={1}>
      <Card kind="rows" style={{ borderColor: waits ? c.infoBd : c.line }}>
        <ActionLine
          icon={isDone ? 'check' : 'send'}
          tone={waits ? 'info' : 'neutral'}
          title="Prześlij zadanie"
          subtitle={isError ? 'Nie udało się pobrać zadań' : submitActionLabel(open)}
          onPress={isDone ? undefined : onOpen}
          last
        />
      </Card>
    </Rise>
  );
}
