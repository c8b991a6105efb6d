import { useState } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { useStore } from '#/api/store';
import { confirm } from '#/platform/dialogs';
import { useBackButton } from '#/platform/window/back';
import { useWhileHere } from '#/platform/window/while-here';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useWindowInsets } from '#/ui';
import { dotted } from '#/ui/text/dotted';
import { roomPalette, space, useWindowClass } from '#/ui/theme';
import { TranscriptionToggle } from '../ai/TranscriptionToggle';
import type { LiveSession } from '../api';
import { useCallWarning } from '../call';
import { CallNotice } from '../CallNotice';
import type { MediaRoom } from '../media/room';
import { ChatSheet, useLessonConversation } from './ChatSheet';
import type { ClockProps } from './Clock';
import { Header } from './Header';
import { MinimizedTile } from './MinimizedTile';
import { MoreSheet } from './MoreSheet';
import { stageView } from './rules';
import { Stage } from './Stage';
import { Toolbar } from './Toolbar';
import { Troubles } from './Troubles';
import { WaitingRoom } from './WaitingRoom';

/** What the room's view needs besides the connection. */
export type ShownRoom = {
  live: LiveSession;
  lesson?: ScheduledLesson;
  staff: boolean;
  counterpartName?: string;
  minimized: boolean;
  onMinimize: () => void;
  onMaximize: () => void;
  /** Comes in anew, where the room couldn't be reached. */
  onTryAgain: () => void;
  onClose: () => void;
};

type RoomUIProps = ShownRoom & { media: MediaRoom };

const LEAVE = { title: 'Opuścić lekcję?', confirm: 'Opuść', cancel: 'Zostań', destructive: true };

export function RoomUI({
  media,
  live,
  lesson,
  staff,
  counterpartName,
  minimized,
  onMinimize,
  onMaximize,
  onTryAgain,
  onClose,
}: RoomUIProps) {
  const room = useStore(media.state);
  const { facesUser } = useStore(media.devices.state);
  const [sheet, setSheet] = useState<'chat' | 'more' | null>(null);
  const closeSheet = () => setSheet(null);
  const whileHere = useWhileHere();
  const [tileWay, setTileWay] = useState({ left: 0, up: 0 });
  const insets = useWindowInsets();
  const { isLow } = useWindowClass();
  const me = room.people.find(({ isLocal }) => isLocal);
  const topic = lesson?.topic?.trim();
  const counterpartId = staff ? lesson?.studentId : lesson?.instructorId;
  const conversation = useLessonConversation(counterpartId);

  // While still joining, Back gives up: there is no room yet to leave or to minimize.
  const isJoining = room.link === 'connecting' || room.link === 'unreachable';
  useCallWarning(isJoining ? undefined : 'Wyjdziesz z pokoju lekcji, w którym teraz jesteś.');
  useBackButton(isJoining ? onClose : onMinimize, !minimized);

  if (room.link === 'unreachable') {
    return (
      <CallNotice
        title="Nie udało się dołączyć"
        failure={{
          message: 'Brak połączenia z pokojem lekcji. Sprawdź internet i spróbuj ponownie.',
          onRetry: onTryAgain,
        }}
        onClose={onClose}
      />
    );
  }

  // The call goes on, but nobody is awaited any more.
  const isCancelled = lesson?.status === 'CANCELLED';
  const view = stageView(room, { id: counterpartId, name: counterpartName }, isCancelled);
  const clock: ClockProps = {
    startsAt: lesson?.startsAt,
    endsAt: lesson?.endsAt,
    isCancelled,
    teacherId: lesson?.instructorId,
    people: room.people,
  };
  if (minimized) {
    return (
      <MinimizedTile
        view={view}
        clock={clock}
        counterpartName={counterpartName}
        way={tileWay}
        onMove={setTileWay}
        onMaximize={onMaximize}
      />
    );
  }

  const isWaiting = !staff && live.status !== 'STARTED';
  const confirmLeave = async () => {
    if (await confirm({ ...LEAVE, signal: whileHere() })) media.leave();
  };
  return (
    <View
      style={[
        styles.room,
        isLow && styles.low,
        {
          paddingTop: insets.top + space.sm,
          paddingRight: insets.right + space.md,
          paddingBottom: insets.bottom + space.sm,
          paddingLeft: insets.left + space.md,
        },
      ]}
    >
      <StatusBar barStyle="light-content" />
      <View style={styles.main}>
        <Header
          title={dotted(topic || 'Lekcja', counterpartName)}
          clock={clock}
          room={room}
          staff={staff}
          sessionId={live.sessionId}
          onMinimize={onMinimize}
        />
        <Troubles media={media} link={room.link} isCancelled={isCancelled && !isWaiting} />
        <Stage
          view={view}
          me={me}
          facesUser={facesUser}
          cover={isWaiting && <WaitingRoom lesson={lesson} onLeave={media.leave} />}
        />
      </View>
      <Toolbar
        media={media}
        me={me}
        upright={isLow}
        isChatOpen={sheet === 'chat'}
        onChat={() => setSheet('chat')}
        onMore={() => setSheet('more')}
        onLeave={isJoining ? onClose : () => void confirmLeave()}
      />
      <ChatSheet
        open={sheet === 'chat'}
        conversation={conversation}
        counterpartName={counterpartName}
        sessionId={live.sessionId}
        onClose={closeSheet}
      />
      <MoreSheet open={sheet === 'more'} media={media} isCameraOn={Boolean(me?.camera)} onClose={closeSheet}>
        {staff && <TranscriptionToggle sessionId={live.sessionId} room={room} media={media} />}
      </MoreSheet>
    </View>
  );
}

const styles = StyleSheet.create({
  room: { flex: 1, gap: space.md, backgroundColor: roomPalette.bg },
  low: { flexDirection: 'row' },
  main: { flex: 1, gap: space.sm },
});
