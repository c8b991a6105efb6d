// oxlint-disable-next-line import/no-duplicates -- runs it first: the video SDK looks for its globals once loaded
import '#/platform/media/media-room';
import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { errorMessage } from '#/api/error-text';
import { hasFailed } from '#/api/read';
import { waitAtMost } from '#/api/requests/time-limit';
import { currentStay, inStay } from '#/api/stay';
import { startSound, stopSound } from '#/platform/media/media-room';
import { isDeleted, POLL_MS, useLesson } from '#/scheduling/lessons/queries';
import { useCurrentUser } from '#/session/auth';
import { usePeople } from '#/session/people/directory';
import { showNotice } from '#/ui/notices';
import { useTheme } from '#/ui/theme';
import { CallNotice } from './CallNotice';
import { EndScreen } from './end/EndScreen';
import type { RoomChoices } from './lobby/choices';
import { Lobby, SmallLobby } from './lobby/Lobby';
import { renewJoinToken, useJoinToken, useLiveSession } from './queries';
import { Room } from './room/Room';
import { endedText, isLessonEndedError } from './rules';

type LiveSessionCallProps = {
  liveSessionId: string;
  minimized: boolean;
  /** The person is leaving for another lesson. */
  isLeaving: boolean;
  onClose: () => void;
  onMinimize: () => void;
  onMaximize: () => void;
};

/** Whatever cut off the call may also delay the school's reply, so this is how long to wait for it. */
const REPLY_MS = 2000;

const CUT_OFF = {
  title: 'Połączenie przerwane',
  body: 'Do lekcji możesz wejść jeszcze raz.',
  tone: 'error',
} as const;

type CallPhase = 'prejoin' | 'room' | 'ended';

/** One call: the lobby, the room, and for staff the form at its end. */
export function LiveSessionCall({
  liveSessionId,
  minimized,
  isLeaving,
  onClose,
  onMinimize,
  onMaximize,
}: LiveSessionCallProps) {
  const { c } = useTheme();
  const client = useQueryClient();
  const { name, isStaff: staff } = useCurrentUser();
  const [reached, setPhase] = useState<CallPhase>('prejoin');
  const [choices, setChoices] = useState<RoomChoices | null>(null);
  const [isEntering, setEntering] = useState(false);
  const [isCutOff, setCutOff] = useState(false);

  const live = useLiveSession(liveSessionId);
  const known = useLesson(liveSessionId, true, POLL_MS);
  const { data, refetch } = known;
  const isGone = isDeleted(known);
  // Whoever is here needs to know only that it won't be held.
  const lesson = data && isGone ? { ...data, status: 'CANCELLED' as const } : data;
  const counterpartId = staff ? lesson?.studentId : lesson?.instructorId;
  const counterpartName = usePeople([counterpartId]).name(counterpartId) || undefined;
  const isOver = live.data?.status === 'ENDED';
  const phase = staff && (isOver || isLeaving) ? 'ended' : reached;
  const join = useJoinToken(liveSessionId, name, phase === 'room');

  /** A student's call closes by itself, so it says why. */
  const tellWhy = (isEnd: boolean) => showNotice(isEnd ? { title: endedText(lesson) } : CUT_OFF);
  const closeAtEnd = useEffectEvent(() => {
    tellWhy(true);
    onClose();
  });
  const maximize = useEffectEvent(onMaximize);
  useEffect(() => {
    if (isOver && !staff) closeAtEnd();
  }, [isOver, staff]);
  const isRefused = isLessonEndedError(join.error);
  useEffect(() => {
    // Perhaps it was cancelled, and the event hasn't arrived.
    if (isRefused) void refetch();
  }, [isRefused, refetch]);
  // The chosen sound settings last from the lobby to the end of the call.
  const isEnded = phase === 'ended';
  useEffect(() => (isEnded ? undefined : () => void stopSound().catch(() => {})), [isEnded]);
  useEffect(() => {
    // The form always fills the window.
    if (isEnded && minimized) maximize();
  }, [isEnded, minimized]);

  const enter = async (chosen: RoomChoices) => {
    setEntering(true);
    await startSound(chosen).catch(() => {});
    setChoices(chosen);
    setPhase('room');
  };
  const onDisconnected = (hasLeft: boolean) => {
    // The end of the lesson also closes the connection, and its event may not have arrived: ask the school.
    const newest = hasLeft ? null : inStay(currentStay(), () => waitAtMost(REPLY_MS, live.refetch()));
    newest?.then(
      (read) => !staff && tellWhy(read?.data?.status === 'ENDED'),
      () => {},
    );
    if (!staff) return onClose();
    setCutOff(!hasLeft);
    setPhase('ended');
  };

  if (phase === 'ended') {
    return (
      <View style={[StyleSheet.absoluteFill, { backgroundColor: c.bg }]}>
        <EndScreen
          liveSessionId={liveSessionId}
          lesson={lesson}
          counterpartName={counterpartName}
          isGone={isGone}
          isOver={isOver}
          isCutOff={isCutOff}
          onDone={onClose}
        />
      </View>
    );
  }
  if (phase === 'prejoin') {
    return (
      <Lobby
        live={live}
        lesson={lesson}
        counterpartName={counterpartName}
        staff={staff}
        isEntering={isEntering}
        minimized={minimized}
        onJoin={(chosen) => void enter(chosen)}
        onCancel={onClose}
        onMaximize={onMaximize}
      />
    );
  }
  // Only counts before the first token: a failed renewal doesn't end the call.
  if (hasFailed(join)) {
    return isRefused ? (
      <CallNotice title={endedText(lesson)} onClose={onClose} />
    ) : (
      <CallNotice
        title="Nie udało się dołączyć"
        failure={{ message: errorMessage(join.error, 'Błąd tokenu dołączenia.'), onRetry: join.refetch }}
        onClose={onClose}
      />
    );
  }
  if (!join.data || !live.data || !choices) {
    return minimized ? (
      <SmallLobby onMaximize={onMaximize} onCancel={onClose} />
    ) : (
      <CallNotice title="Łączenie z pokojem…" isWaiting onClose={onClose} />
    );
  }
  return (
    <View style={[StyleSheet.absoluteFill, styles.open]}>
      <Room
        live={live.data}
        lesson={lesson}
        staff={staff}
        counterpartName={counterpartName}
        choices={choices}
        serverUrl={join.data.wsUrl}
        token={join.data.token}
        minimized={minimized}
        onMinimize={onMinimize}
        onMaximize={onMaximize}
        onDisconnected={onDisconnected}
        onTryAgain={() => void renewJoinToken(client, liveSessionId)}
        onClose={onClose}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  // Touches next to the minimized call reach the app below.
  open: { pointerEvents: 'box-none' },
});
