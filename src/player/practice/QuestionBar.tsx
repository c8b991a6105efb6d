/*
 * Builds the bar under a question that has no feedback panel: first the offline note, then the
 * errors, then the buttons. The buttons depend on the question's type, on whether a flashcard is
 * revealed, and on whether the session is a test. The bar keeps no state of its own: presses go to
 * the player, and the new state comes back through props.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useOnline } from '#/api/online';
import type { SessionItem } from '#/learning/sessions/types';
import { useFocusHere } from '#/platform/focus/focus';
import { Button, CONTENT_MAX } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import { emptyAnswer, hasAnswer, isKnownQuestionType } from '../question/rules';
import { ErrorBar, OfflineNote } from './ErrorBar';
import type { Player } from './player';
import { answerFrozen, canSkip, errorsOf, type PlayerState } from './state';

type QuestionBarProps = { player: Player; state: PlayerState; item: SessionItem };

/** Below the question: what is in the way of a response, and what one can do. */
export function QuestionBar({ player, state, item }: QuestionBarProps) {
  const { c } = useTheme();
  const insets = useSafeAreaInsets();
  const isOnline = useOnline();
  const errors = errorsOf(state);
  // Maps an error's kind to what its button does. A failed send can be repeated only with a
  // connection, so offline its button disappears; finishing may be tried again at any time; a
  // `server` error gets no button. A new kind in errorsOf needs an entry here.
  const retry = {
    retry: isOnline ? () => player.send() : undefined,
    finish: () => void player.finish(),
    server: undefined,
  };

  return (
    <View style={[styles.bar, { borderTopColor: c.line, paddingBottom: space.md + insets.bottom }]}>
      <View style={styles.column}>
        {!isOnline && <OfflineNote />}
        {errors.map(({ kind, text }) => (
          <ErrorBar
            key={kind}
            text={text}
            onRetry={retry[kind]}
            busy={state.sending !== null}
            isOneOfMany={errors.length > 1}
          />
        ))}
        {/* Its buttons are new ones for each question: a double tap is for the one that was seen. */}
        <Buttons key={item.position} player={player} state={state} item={item} />
      </View>
    </View>
  );
}

/**
 * Picks the buttons by the first case that fits: unknown type, hidden flashcard, revealed
 * flashcard, then the rest. All share one `disabled`, so none can be pressed offline, during a
 * send, or once the response is frozen.
 */
function Buttons({ player, state, item }: QuestionBarProps) {
  const isOnline = useOnline();
  const { position, type, view } = item;
  const isSending = state.sending !== null;
  const disabled = !isOnline || isSending || answerFrozen(state, position);
  // Names the position it was made for, so the player is told which question is skipped and
  // needn't rely on the current one.
  const skip = { label: 'Pomiń', onPress: () => player.goOn(position, 'skip') };

  // A type this app doesn't know can't be answered, so there must be another way on: skip it if
  // that is allowed, else end the session. This check has to come first, as emptyAnswer and
  // hasAnswer below are meant for known types.
  if (!isKnownQuestionType(type)) {
    const way = canSkip(state) ? skip : { label: 'Zakończ sesję', onPress: () => void player.finish() };
    return <Button {...way} size="lg" block disabled={disabled} />;
  }
  // First of two steps: the press only adds the position to `revealed`. The next render then falls
  // through to the branch below, where the person says whether they knew it.
  if (type === 'FLASHCARD' && !state.revealed.includes(position)) {
    return (
      <Button
        label="Pokaż odpowiedź"
        icon="flip"
        variant="primary"
        size="lg"
        block
        disabled={disabled}
        onPress={() => player.dispatch({ type: 'reveal', position })}
      />
    );
  }
  // Here the response goes straight to send, not through a draft, so there is nothing to check
  // first and one press is enough.
  if (type === 'FLASHCARD') {
    const shared = { size: 'lg', disabled, style: styles.grow } as const;
    return (
      <ResponseRow>
        <Button {...shared} label="Nie znam" onPress={() => player.send({ known: false })} />
        <Button
          {...shared}
          label="Znam"
          icon="check"
          variant="primary"
          loading={isSending}
          onPress={() => player.send({ known: true })}
        />
      </ResponseRow>
    );
  }
  // A test stores what is given, and grades it once it is handed in.
  const isTest = state.session?.kind === 'TEST';
  const [idle, busy] = isTest ? ['Zapisz odpowiedź', 'Zapisuję…'] : ['Sprawdź', 'Sprawdzam…'];
  // Not each type has an empty answer. Where there is none, the "Nie wiem" button is left out,
  // since it would have nothing to send.
  const empty = emptyAnswer(type);
  // The left button differs: a test offers to skip, greyed out when skipping isn't possible, while
  // other sessions offer "Nie wiem", which sends the empty answer for grading. The main button
  // needs a draft that hasAnswer accepts; a position without a draft counts as {}.
  return (
    <View style={styles.row}>
      {isTest && <Button {...skip} variant="ghost" size="lg" disabled={disabled || !canSkip(state)} />}
      {!isTest && empty && (
        <Button label="Nie wiem" variant="ghost" size="lg" disabled={disabled} onPress={() => player.send(empty)} />
      )}
      <Button
        label={isSending ? busy : idle}
        variant="primary"
        size="lg"
        disabled={disabled || !hasAnswer(type, view, state.drafts[position] ?? {})}
        loading={isSending}
        onPress={player.check}
        style={styles.grow}
      />
    </View>
  );
}

/** The keyboard waits at the row: a second press of Enter on the button before it is no response. */
const ResponseRow = ({ children }: { children: ReactNode }) => (
  <View id={useFocusHere()} style={styles.row}>
    {children}
  </View>
);

const styles = StyleSheet.create({
  bar: { borderTopWidth: 1, paddingTop: space.md, paddingHorizontal: space.lg },
  column: { width: '100%', maxWidth: CONTENT_MAX, alignSelf: 'center', gap: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  grow: { flex: 1 },
});
