import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useOnline } from '#/api/online';
import type { SessionItem } from '#/learning/sessions/types';
import { emptyAnswer, hasAnswer } from '#/player/questions/rules';
import { CONTENT_MAX } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import type { Player } from '../player';
import { answerFrozen, canSkip, errorsOf } from '../state/reading';
import type { PlayerState } from '../state/types';
import { ErrorBar, OfflineNote } from './ErrorBar';
import { Footer } from './Footer';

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

const styles = StyleSheet.create({
  bar: { borderTopWidth: 1, paddingTop: space.md, paddingHorizontal: space.lg },
  column: { width: '100%', maxWidth: CONTENT_MAX, alignSelf: 'center', gap: 10 },
});
