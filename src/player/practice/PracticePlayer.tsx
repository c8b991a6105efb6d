/*
 * Runs one session on screen, from loading through the questions to the summary. The player is the
 * shared store: SessionPage subscribes to it, picks what to show from its phase, items and current
 * position, and sends actions back through its methods and dispatch. Time running out overrides
 * playing, so questions give way to the counting view even before the phase changes. The flag
 * sheet lives beside the session page, not in it, and a report being written outlasts such
 * changes.
 */
import { useIsFocused, useLocalSearchParams } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard } from 'react-native';
import { useOnline } from '#/api/online';
import { useStore } from '#/api/store';
import { useCurriculumStructure } from '#/courses/curriculum/queries';
import { orderedLessons } from '#/courses/curriculum/rules';
import { usePracticeOverview } from '#/learning/practice/queries';
import type { SessionKind } from '#/learning/sessions/types';
import { announce } from '#/platform/reading/announce';
import { PlayerPage } from '../parts/PlayerPage';
import { FlagSheet } from '../question/FlagSheet';
import { useAutoFinish } from './auto-finish';
import { SessionBar } from './bar/SessionBar';
import { TestNav } from './bar/TestNav';
import { closeLabel, useExit } from './exit';
import { ExitSheets } from './ExitSheets';
import type { Player } from './player';
import { QuestionPage } from './QuestionPage';
import { Counting, NoQuestions, Preparing, StartError } from './SessionStates';
import { answeredCount, endNoteOf, placeOf, testNav, type PlayerState } from './state';
import { PracticeSummary } from './summary/PracticeSummary';
import { parseStartParams, usePlayer, type PracticeParams } from './use-player';

const OFFLINE_END = 'Czas minął. Gdy wróci internet, sprawdzian zostanie oddany automatycznie.';

/** A practice, a review or a test, from its start to the summary. */
export function PracticePlayer() {
  const params = useLocalSearchParams<PracticeParams>();
  const player = usePlayer(params);
  // The id of the question being reported, or null while the sheet is closed. It is held above
  // SessionPage because that component swaps its whole tree for the summary, which would take the
  // sheet and its unsent text along.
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
  const { isOver, checkTime } = useAutoFinish(player);
  const isOnline = useOnline();
  const state = useStore(player);
  const { phase, session, items, current, summary, error } = state;
  const { titles, next } = useLessonTitles(session);
  const { streak, goalBefore } = useHabit(state);
  const exit = useExit(player, isOver);
  const isFocused = useIsFocused();

  // The session's own kind wins once it is loaded. Until then the address stands in, so that
  // loading and start errors can already speak of a test.
  const kind = session?.kind ?? startedKind;
  const isTest = kind === 'TEST';
  // With 10 items and 7 answered this is 3. Anything above 0 makes the hand-in button ask first;
  // at 0 it finishes directly.
  const unanswered = items.length - answeredCount(state);
  // Undefined while current is null or matches no item. content() then passes over the question
  // and ends at the empty or the counting view.
  const item = items.find(({ position }) => position === current);

  // Once the time is up, the session has to end through endOnTime instead of finish. Both the
  // hand-in button and the retry in the counting view come through here, so neither has to know
  // which applies.
  const finish = () => void (isOver ? player.endOnTime() : player.finish());
  // An effect event sees the latest isReporting without being a dependency. The keyboard stays up
  // for somebody writing a report; and closing that sheet during the hand-in doesn't run the
  // effect again.
  const hideKeyboard = useEffectEvent(() => isReporting || Keyboard.dismiss());
  const isFinishing = phase === 'finishing';
  useEffect(() => {
    if (isFinishing) hideKeyboard();
  }, [isFinishing]);

  const isAsking = phase === 'playing' && session?.status !== 'FINISHED';
  // Reads the newest state when called, so the effect below can depend on current alone. With
  // state as a dependency, the place would be announced again at each change, such as a letter
  // typed into a draft.
  const announcePlace = useEffectEvent((asked: number) => {
    if (isAsking) announce(`Pytanie ${placeOf(state, asked)}`);
  });
  useEffect(() => {
    if (current !== null) announcePlace(current);
  }, [current]);

  // All hooks of this component are called above this return. One added below it would be skipped
  // in the summary and break React's fixed order of hooks.
  if (phase === 'summary' && summary && session) {
    return (
      <PracticeSummary
        summary={summary}
        session={session}
        titles={titles}
        nextLessonTitle={next}
        goalBefore={goalBefore}
        endNote={endNoteOf(state)}
        onDone={exit.goOn}
      />
    );
  }

  // Once the time is up, no response can be changed any more.
  const isPlaying = phase === 'playing' && !isOver;
  // The order of the checks matters. An empty session is caught before the counting view, which
  // would otherwise wait for a result with nothing to count. What remains for counting is a
  // session that has items but no question to show: all answered, finishing, or out of time.
  const content = () => {
    if (phase === 'loading') return <Preparing isTest={isTest} />;
    if (phase === 'failed')
      return <StartError error={state.startError} kind={kind} onBack={exit.leave} onRetry={player.retryStart} />;
    if (isPlaying && session?.status !== 'FINISHED' && session && item)
      return (
        <QuestionPage player={player} state={state} session={session} item={item} titles={titles} onFlag={onFlag} />
      );
    if (items.length === 0) return <NoQuestions onBack={exit.leave} />;
    // Each try takes it away: what is said again is heard again.
    const failure = phase === 'playing' && isOver && !isOnline ? OFFLINE_END : error?.text;
    // Null shows the spinner, a text shows the error with a retry. The offline text takes the
    // place of the stored error only while the phase is still playing, the time is up and there is
    // no connection.
    return <Counting error={failure ?? null} onRetry={finish} />;
  };

  // The exit sheets are masked, not cleared: they get null while the screen is out of focus or
  // once the time is up, since leaving or finishing early is no longer a choice then. The hand-in
  // button goes through the sheet only if questions are unanswered.
  return (
    <PlayerPage
      onClose={exit.leave}
      closeLabel={closeLabel(session, kind, answeredCount(state), phase, {
        hasFailed: state.finishFailures > 0,
        isOver,
      })}
      bar={session && <SessionBar state={state} streak={streak} onTimeUp={checkTime} />}
    >
      {isTest && isPlaying && items.length > 0 && (
        <TestNav
          cells={testNav(state)}
          onGo={(position) => player.dispatch({ type: 'goto', position })}
          onHandIn={() => (unanswered > 0 ? exit.askHandIn() : finish())}
          busy={state.sending !== null}
        />
      )}
      {content()}
      <ExitSheets
        open={isFocused && !isOver ? exit.sheet : null}
        onClose={exit.closeSheet}
        session={session}
        unanswered={unanswered}
        onFinish={exit.finish}
        onLeave={exit.leaveAnyway}
      />
    </PlayerPage>
  );
}

/** The titles of its lessons by their ids, and the lesson that comes after the session's own. */
function useLessonTitles(session: PlayerState['session']) {
  const modules = useCurriculumStructure(session?.courseId).data?.modules;
  const lessons = orderedLessons(modules);
  // Gives -1 while the structure is loading, without a session, or when the session's lesson isn't
  // among the course's lessons.
  const place = lessons.findIndex(({ id }) => id === session?.lessonId);
  // `next` has three meanings: undefined when the lesson's place is unknown, null when no lesson
  // follows, otherwise a title. With 5 lessons and place 4, lessons[5] doesn't exist and gives
  // null. The map is empty until the modules are there.
  return {
    titles: new Map(modules?.flatMap((module) => module.lessons.map(({ id, title }) => [id, title]))),
    next: place < 0 ? undefined : (lessons[place + 1]?.title ?? null),
  };
}

/** The streak, and how far the day's goal was when the session began; null until they are known. */
function useHabit({ session, phase }: Pick<PlayerState, 'session' | 'phase'>) {
  const overview = usePracticeOverview(session?.courseId, session?.gamification).data;
  const [goalBefore, keepGoal] = useState<number | null>(null);
  // Sets state during render, which React allows if a condition stops it: here goalBefore is no
  // longer null afterwards, and a count of 0 isn't null either. The first value seen while playing
  // is kept, so later refreshes of the overview don't move the starting point. If the overview
  // arrives after that phase, it stays null.
  if (overview && phase === 'playing' && goalBefore === null) keepGoal(overview.dailyGoal.done);
  return { streak: overview?.streak ?? null, goalBefore };
}
