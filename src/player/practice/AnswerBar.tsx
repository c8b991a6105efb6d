import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useOnline } from '#/api/online';
import type { SessionItem } from '#/learning/sessions/types';
import { Button, CONTENT_MAX } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import { emptyAnswer, hasAnswer, isKnownQuestionType } from '../question/rules';
import { ErrorBar, OfflineNote } from './ErrorBar';
import type { Player } from './player';
import { answerFrozen, canSkip, errorsOf, type PlayerState } from './state';

type AnswerBarProps = { player: Player; state: PlayerState; item: SessionItem };

/** Below the question: what is in the way of an answer, and what one can do. */
export function AnswerBar({ player, state, item }: AnswerBarProps) {
  const { c } = useTheme();
  const insets = useSafeAreaInsets();
  const isOnline = useOnline();
  const { session, drafts, sending, revealed } = state;
  const { position, type, view } = item;
  const isSending = sending !== null;
  const errors = errorsOf(state);
  const retry = {
    retry: isOnline ? () => player.send() : undefined,
    finish: () => void player.finish(),
    server: undefined,
  };
  const empty = emptyAnswer(type);

  return (
    <View style={[styles.bar, { borderTopColor: c.line, paddingBottom: space.md + insets.bottom }]}>
      <View style={styles.column}>
        {!isOnline && <OfflineNote />}
        {errors.map(({ kind, text }) => (
          <ErrorBar key={kind} text={text} onRetry={retry[kind]} busy={isSending} isOneOfMany={errors.length > 1} />
        ))}
        <Footer
          // Its buttons are new ones for each question: a double tap is for the one that was seen.
          key={position}
          item={item}
          test={session?.kind === 'TEST'}
          ready={hasAnswer(type, view, drafts[position] ?? {})}
          sending={isSending}
          disabled={!isOnline || isSending || answerFrozen(state, position)}
          revealed={revealed.includes(position)}
          canSkip={canSkip(state)}
          onCheck={player.check}
          onDontKnow={() => empty && player.send(empty)}
          onReveal={() => player.dispatch({ type: 'reveal', position })}
          onKnown={(known) => player.send({ known })}
          onSkip={() => player.goOn(position, 'skip')}
          onFinish={() => void player.finish()}
        />
      </View>
    </View>
  );
}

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
function Footer(props: FooterProps) {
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
  bar: { borderTopWidth: 1, paddingTop: space.md, paddingHorizontal: space.lg },
  column: { width: '100%', maxWidth: CONTENT_MAX, alignSelf: 'center', gap: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  half: { flex: 1 },
  main: { flex: 1 },
});
