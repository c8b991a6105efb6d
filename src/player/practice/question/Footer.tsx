import { StyleSheet, View } from 'react-native';
import type { SessionItem } from '#/learning/sessions/types';
import { emptyAnswer, isKnownQuestionType } from '#/player/questions/rules';
import { Button } from '#/ui';

type FooterProps = {
  item: SessionItem;
  /** Answers are stored, not graded. */
  test: boolean;
  /** The answer is complete enough to be sent. */
  ready: boolean;
  sending: boolean;
  disabled: boolean;
  /** A flashcard shows its answer. */
  revealed: boolean;
  /** Another question is open. */
  canSkip: boolean;
  onCheck: () => void;
  onDontKnow: () => void;
  onReveal: () => void;
  onKnown: (known: boolean) => void;
  onSkip: () => void;
  onFinish: () => void;
};

/** What one can do with the question on screen. */
export function Footer(props: FooterProps) {
  const { item, test, ready, sending, disabled, revealed, canSkip } = props;
  const { onCheck, onDontKnow, onReveal, onKnown, onSkip, onFinish } = props;

  if (!isKnownQuestionType(item.type)) {
    const way = canSkip ? { label: 'Pomiń', onPress: onSkip } : { label: 'Zakończ sesję', onPress: onFinish };
    return <Button {...way} size="lg" block disabled={disabled} />;
  }
  if (item.type === 'FLASHCARD' && !revealed) {
    return (
      <Button
        label="Pokaż odpowiedź"
        icon="flip"
        variant="primary"
        size="lg"
        block
        disabled={disabled}
        onPress={onReveal}
      />
    );
  }
  if (item.type === 'FLASHCARD') {
    const shared = { size: 'lg', disabled, style: styles.half } as const;
    return (
      <View style={styles.row}>
        <Button {...shared} label="Nie znam" onPress={() => onKnown(false)} />
        <Button
          {...shared}
          label="Znam"
          icon="check"
          variant="primary"
          loading={sending}
          onPress={() => onKnown(true)}
        />
      </View>
    );
  }
  const [idle, busy] = test ? ['Zapisz odpowiedź', 'Zapisuję…'] : ['Sprawdź', 'Sprawdzam…'];
  return (
    <View style={styles.row}>
      {test && <Button label="Pomiń" variant="ghost" size="lg" disabled={disabled || !canSkip} onPress={onSkip} />}
      {!test && emptyAnswer(item.type) && (
        <Button label="Nie wiem" variant="ghost" size="lg" disabled={disabled} onPress={onDontKnow} />
      )}
      <Button
        label={sending ? busy : idle}
        variant="primary"
        size="lg"
        disabled={disabled || !ready}
        loading={sending}
        onPress={onCheck}
        style={styles.main}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  half: { flex: 1 },
  main: { flex: 1 },
});
