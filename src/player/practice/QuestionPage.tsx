/*
 * Puts one question on screen, with either the bar of buttons or the feedback panel beneath it.
 * Edits and reveals are dispatched to the player, and the changed state returns through props to
 * the question view and the bar. A result outside a test swaps the bar for the panel; in a test
 * the bar stays, so grading isn't shown there. The panel lies over the page, so its measured
 * height is fed back as bottom padding for the scroller.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { PracticeSession, SessionItem } from '#/learning/sessions/types';
import { KeyboardSpace } from '#/platform/window/keyboard';
import { CONTENT_MAX, Scroller, Text } from '#/ui';
import { dotted } from '#/ui/text/dotted';
import { space, useWindowClass } from '#/ui/theme';
import { QuestionView } from '../question/QuestionView';
import { panelTone } from '../question/rules';
import { ErrorBar } from './ErrorBar';
import { FeedbackPanel } from './FeedbackPanel';
import type { Player } from './player';
import { QuestionBar } from './QuestionBar';
import { answerFrozen, canSkip, placeOf, type PlayerState } from './state';
import { KIND_LABEL } from './texts';

/** How much of the window the words after a response may take. */
const PANEL_SHARE = 0.62;

type QuestionPageProps = {
  player: Player;
  state: PlayerState;
  session: PracticeSession;
  item: SessionItem;
  /** Of the course's lessons, by their ids. */
  titles: ReadonlyMap<string, string>;
  onFlag: (questionId: string) => void;
};

/** The question on screen, with its response and what the school says to it. */
export function QuestionPage({ player, state, session, item, titles, onFlag }: QuestionPageProps) {
  // The bottom inset is needed by whichever part touches the lower edge: the keyboard space and
  // the panel get it from here, while QuestionBar reads it for itself.
  const insets = useSafeAreaInsets();
  const window = useWindowClass();
  // Stays 0 until the first panel has been laid out. A panel of 300 then gives a padding of 324,
  // enough to scroll the question's end clear of it. It isn't reset between questions, but counts
  // only while one is graded; until the new panel reports, the last height serves as an estimate.
  const [panelHeight, setPanelHeight] = useState(0);
  const { position, questionId, lessonId } = item;
  // Drafts, results and reveals go by position, flags by question id. Two items with the same
  // question thus share the flag, but each has its own draft and result.
  const { drafts, results, combo, answeredSeq, revealed, flagged } = state;
  const result = results[position] ?? null;
  const isTest = session.kind === 'TEST';
  // Decides between bar and panel, and the scroller's padding with them. All three have to follow
  // this one value, or the panel could cover the end of the question or appear along with the bar.
  const isGraded = result !== null && !isTest;
  // The page comes back when a hand-in has failed: only that is news.
  const [heard] = useState(state.error && result);

  // Keying the scroller by position starts each question at the top with fresh view state. The
  // panel compares its result with the remembered one by identity, so only that very result is
  // silent and a later one is read out. In a window 800 high the panel gets a maxHeight of 496.
  // Its notice shows finish errors alone. The lesson title is null when it isn't to be shown, and
  // empty when it is due but not known yet.
  return (
    <>
      <KeyboardSpace under={insets.bottom}>
        <Scroller
          key={position}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[styles.column, { paddingBottom: isGraded ? panelHeight + 24 : 28 }]}
        >
          {!isTest && (
            <View style={styles.heading}>
              <Text variant="caption" tone="muted3" numberOfLines={1} style={styles.kind}>
                {dotted(KIND_LABEL[session.kind], session.kind === 'LESSON' && titles.get(session.lessonId ?? ''))}
              </Text>
              <Text variant="caption" tone="muted3">
                {placeOf(state, position)}
              </Text>
            </View>
          )}
          <QuestionView
            item={item}
            response={drafts[position] ?? {}}
            onChange={(response) => player.dispatch({ type: 'draft', position, response })}
            result={result}
            canSkip={canSkip(state)}
            onSubmit={player.check}
            frozen={answerFrozen(state, position)}
            lessonTitle={session.kind === 'LESSON' || !lessonId ? null : (titles.get(lessonId) ?? '')}
            flagged={flagged.includes(questionId)}
            onFlag={() => onFlag(questionId)}
            feedbackSeq={answeredSeq}
            tone={result && panelTone(result.result)}
            revealed={revealed.includes(position)}
            onReveal={() => player.dispatch({ type: 'reveal', position })}
          />
        </Scroller>
        {!isGraded && <QuestionBar player={player} state={state} item={item} />}
      </KeyboardSpace>
      {isGraded && (
        <FeedbackPanel
          item={item}
          result={result}
          isHeard={result === heard}
          combo={combo}
          gamification={session.gamification}
          busy={state.sending !== null}
          bottomInset={insets.bottom}
          maxHeight={PANEL_SHARE * window.height}
          onHeight={setPanelHeight}
          notice={
            state.error?.kind === 'finish' && <ErrorBar text={state.error.text} onRetry={() => void player.finish()} />
          }
          onNext={() => player.goOn(position)}
        />
      )}
    </>
  );
}

/**
 * The column has the same greatest width as the one in FeedbackPanel, CONTENT_MAX + 32. Change
 * both together, or the panel and the question above it no longer line up in a wide window.
 */
const styles = StyleSheet.create({
  column: {
    width: '100%',
    maxWidth: CONTENT_MAX + 32,
    alignSelf: 'center',
    gap: space.md,
    paddingTop: 4,
    paddingHorizontal: space.lg,
  },
  heading: { flexDirection: 'row', justifyContent: 'space-between', gap: space.md },
  kind: { flex: 1 },
});
