import { useIsFocused, useLocalSearchParams, usePreventRemove } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { useOnline } from '#/api/online';
import { useStore } from '#/api/store';
import type { SessionKind } from '#/learning/sessions/types';
import { useGoBack, useReturnHere } from '#/platform/window/go-back';
import { SafeAreaView } from '#/ui';
import { useTheme } from '#/ui/theme';
import { TopBar } from '../parts/TopBar';
import { FlagSheet } from '../question/FlagSheet';
import { useAutoFinish } from './auto-finish';
import { SessionBar } from './bar/SessionBar';
import { TestNav } from './bar/TestNav';
import { useHabit, useLessonTitles } from './course';
import { closeLabel, exitAction } from './exit';
import { ExitSheets, type ExitSheet } from './ExitSheets';
import type { Player } from './player';
import { QuestionPage } from './QuestionPage';
import { Counting, NoQuestions, Preparing, StartError } from './SessionStates';
import { parseStartParams, type PracticeParams } from './start';
import { answeredCount, testNav } from './state';
import { PracticeSummary } from './summary/PracticeSummary';
import { usePlayer } from './use-player';

const SIDES = ['top', 'right', 'left'] as const;
const OFFLINE_END = 'Czas minął. Gdy wróci internet, sprawdzian zostanie oddany automatycznie.';

/** A practice, a review or a test, from its start to the summary. */
export function PracticePlayer() {
  const params = useLocalSearchParams<PracticeParams>();
  const player = usePlayer(params);
  const [reported, report] = useState<string | null>(null);
  return (
    <>
      <SessionPage
        player={player}
        startedKind={parseStartParams(params)?.kind ?? null}
        isReporting={reported !== null}
        onFlag={report}
      />
      <FlagSheet
        questionId={reported}
        onClose={() => report(null)}
        onFlagged={(questionId) => player.dispatch({ type: 'flag', questionId })}
      />
    </>
  );
}

type SessionPageProps = {
  player: Player;
  /** What the address asks for: it is known before the session is. */
  startedKind: SessionKind | null;
  /** Somebody writes what is wrong with a question, and goes on with it also when the session ends meanwhile. */
  isReporting: boolean;
  onFlag: (questionId: string) => void;
};

function SessionPage({ player, startedKind, isReporting, onFlag }: SessionPageProps) {
  const { c } = useTheme();
  const isOver = useAutoFinish(player);
  const isOnline = useOnline();
  const state = useStore(player);
  const { phase, session, items, current, summary, error } = state;
  const { titles, next } = useLessonTitles(session);
  const { streak, goalBefore } = useHabit(state);
  const [asked, ask] = useState<{ sheet: ExitSheet; leave?: () => void } | null>(null);

  const kind = session?.kind ?? startedKind;
  const isTest = kind === 'TEST';
  const unanswered = items.length - answeredCount(state);
  const item = items.find(({ position }) => position === current);

  const goBack = useGoBack('/');
  const returnHere = useReturnHere();
  const isFocused = useIsFocused();
  /** Where a notification wanted to lead, had the session not been finished first. */
  const onward = useRef<() => void>(undefined);
  const leave = () => {
    Keyboard.dismiss();
    goBack();
  };
  const finish = () => void player.finish();
  const hideKeyboard = useEffectEvent(() => isReporting || Keyboard.dismiss());
  const isFinishing = phase === 'finishing';
  useEffect(() => {
    if (isFinishing) hideKeyboard();
  }, [isFinishing]);
  // Back, the close button, a notification that leads down to a tab: whatever would close the session asks the same.
  const leaving = { ...state, isOver };
  const exit = exitAction(leaving);
  usePreventRemove(exit !== 'leave', ({ repeat }) => {
    if (exit === 'leave') return;
    returnHere();
    ask({ sheet: exit, leave: repeat });
  });

  if (phase === 'summary' && summary && session) {
    return (
      <PracticeSummary
        summary={summary}
        session={session}
        titles={titles}
        nextLessonTitle={next}
        goalBefore={goalBefore}
        endNote={state.endNote}
        onDone={() => (onward.current ?? leave)()}
      />
    );
  }

  // Once the time is up, no answer can be changed any more.
  const isPlaying = phase === 'playing' && !isOver;
  const content = () => {
    if (phase === 'loading') return <Preparing isTest={isTest} />;
    if (phase === 'failed')
      return <StartError error={state.startError} kind={kind} onBack={leave} onRetry={player.retryStart} />;
    if (isPlaying && session?.status !== 'FINISHED' && session && item)
      return (
        <QuestionPage player={player} state={state} session={session} item={item} titles={titles} onFlag={onFlag} />
      );
    if (items.length === 0) return <NoQuestions onBack={leave} />;
    return <Counting error={isOver && !isOnline ? OFFLINE_END : (error?.text ?? null)} onRetry={finish} />;
  };

  return (
    <SafeAreaView edges={SIDES} style={{ flex: 1, backgroundColor: c.bg }}>
      <TopBar onClose={leave} closeLabel={closeLabel(leaving, kind)}>
        {session && <SessionBar state={state} streak={streak} />}
      </TopBar>
      {isTest && isPlaying && items.length > 0 && (
        <TestNav
          cells={testNav(state)}
          onGo={(position) => player.dispatch({ type: 'goto', position })}
          onHandIn={() => (unanswered > 0 ? ask({ sheet: 'hand-in' }) : finish())}
          busy={state.sending !== null}
        />
      )}
      {content()}
      <ExitSheets
        open={isFocused && !isOver && asked ? asked.sheet : null}
        onClose={() => ask(null)}
        session={session}
        unanswered={unanswered}
        onFinish={() => {
          // Who asks to be let out while the result is on its way needn't wait for it.
          if (isFinishing) return asked?.leave?.();
          onward.current = asked?.leave;
          finish();
        }}
        onLeave={() => asked?.leave?.()}
      />
    </SafeAreaView>
  );
}
