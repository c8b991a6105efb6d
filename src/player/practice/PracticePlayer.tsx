import { useLocalSearchParams, usePreventRemove } from 'expo-router';
import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { useStore } from '#/api/store';
import { useGoBack } from '#/platform/window/go-back';
import { SafeAreaView } from '#/ui';
import { useTheme } from '#/ui/theme';
import { TestNav } from '../bar/TestNav';
import { TopBar } from '../bar/TopBar';
import { PracticeSummary } from '../summary/PracticeSummary';
import { useHabit, useLessonTitles } from './course';
import { QuestionPage } from './question/QuestionPage';
import { closeLabel, exitAction } from './rules/exit';
import { parseStartParams, type PracticeParams } from './rules/start';
import { ExitSheets, type ExitSheet } from './session/ExitSheets';
import { SessionBar } from './session/SessionBar';
import { StartError } from './session/StartError';
import { Counting, NoQuestions, Preparing } from './session/Waiting';
import { answeredCount, testNav } from './state/reading';
import { useHandIn } from './use-hand-in';
import { usePlayer } from './use-player';

const SIDES = ['top', 'right', 'left'] as const;

/** A practice, a review or a test, from its start to the summary. */
export function PracticePlayer() {
  const params = useLocalSearchParams<PracticeParams>();
  const { c } = useTheme();
  const player = usePlayer(params);
  useHandIn(player);
  const state = useStore(player);
  const { phase, session, items, current, summary, error } = state;
  const { titles, next } = useLessonTitles(session);
  const { streak, goalBefore } = useHabit(state);
  const [asked, ask] = useState<{ sheet: ExitSheet; leave?: () => void } | null>(null);

  const kind = session?.kind ?? parseStartParams(params)?.kind ?? null;
  const isTest = kind === 'TEST';
  const unanswered = items.length - answeredCount(state);
  const item = items.find(({ position }) => position === current);

  const goBack = useGoBack('/');
  /** Where a notification wanted to lead, had the session not been finished first. */
  const onward = useRef<() => void>(undefined);
  const leave = () => {
    Keyboard.dismiss();
    (onward.current ?? goBack)();
  };
  const finish = () => void player.finish();
  // Back, the close button, a notification that leads down to a tab: whatever would close the session asks the same.
  const exit = exitAction(state);
  usePreventRemove(exit !== 'leave', ({ repeat }) => exit !== 'leave' && ask({ sheet: exit, leave: repeat }));

  if (phase === 'summary' && summary && session) {
    return (
      <PracticeSummary
        summary={summary}
        session={session}
        titles={titles}
        nextLessonTitle={next}
        goalBefore={goalBefore}
        endNote={state.endNote}
        onDone={leave}
      />
    );
  }

  const content = () => {
    if (phase === 'loading') return <Preparing isTest={isTest} />;
    if (phase === 'failed')
      return <StartError error={state.startError} kind={kind} onBack={leave} onRetry={player.retryStart} />;
    if (phase === 'playing' && session?.status !== 'FINISHED' && session && item)
      return <QuestionPage player={player} state={state} session={session} item={item} titles={titles} />;
    if (items.length === 0) return <NoQuestions onBack={leave} />;
    return <Counting error={error?.text ?? null} onRetry={finish} />;
  };

  return (
    <SafeAreaView edges={SIDES} style={{ flex: 1, backgroundColor: c.bg }}>
      <TopBar onClose={leave} closeLabel={closeLabel(state, kind)}>
        {session && <SessionBar state={state} streak={streak} />}
      </TopBar>
      {isTest && phase === 'playing' && items.length > 0 && (
        <TestNav
          cells={testNav(state)}
          onGo={(position) => player.dispatch({ type: 'goto', position })}
          onHandIn={() => (unanswered > 0 ? ask({ sheet: 'hand-in' }) : finish())}
          busy={state.sending}
        />
      )}
      {content()}
      <ExitSheets
        open={asked?.sheet ?? null}
        onClose={() => ask(null)}
        session={session}
        unanswered={unanswered}
        onFinish={() => {
          onward.current = asked?.leave;
          finish();
        }}
        onLeave={() => asked?.leave?.()}
      />
    </SafeAreaView>
  );
}
