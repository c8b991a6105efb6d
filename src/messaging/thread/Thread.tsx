import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AfterFirstDraw, useReducedMotion, type LongListRef } from '../../ui';
import { haptic } from '../../platform/haptics';
import { useConversation } from '../conversations/queries';
import { canPinMessage, participantName } from '../conversations/rules';
import type { Conversation } from '../conversations/types';
import { PinnedBar, PinnedBarToCome } from '../pins/PinnedBar';
import { PinsSheet } from '../pins/PinsSheet';
import { useThreadPins } from '../pins/use-thread-pins';
import type { Message } from '../messages/types';
import { tempIdOf } from '../outbox/model';
import { canReportMessage } from '../reports/rules';
import { ReportMessageSheet } from '../reports/ReportMessageSheet';
import { MessageActionsSheet } from './actions/MessageActionsSheet';
import { ReadsSheet } from './actions/ReadsSheet';
import { MessageBubble } from './bubble/MessageBubble';
import { ThreadFooter } from './footer/ThreadFooter';
import type { ThreadRow } from './rows';
import { ThreadList } from './ThreadList';
import { useThread } from './use-thread';

const HIGHLIGHT_MS = 1600;

type Props = {
  conversationId: string;
  /** Somebody has it before them: not another tab, not a closed sheet. */
  isOpen: boolean;
  /** The live lesson during which is written. */
  sessionId?: string | null;
  counterpartName?: string;
  conversation?: Conversation;
  /** Opens another conversation, where there is a way to it. */
  onOpenConversation?: (conversationId: string) => void;
};

type Opened = { kind: 'actions' | 'report'; message: Message } | { kind: 'reads'; messageId: string } | null;

/** One conversation: its pins, its messages, and the place to write. Give it the conversation's id as its key. */
export function Thread({
  conversationId,
  isOpen,
  sessionId,
  counterpartName,
  conversation,
  onOpenConversation,
}: Props) {
  const loaded = useConversation(conversation ? '' : conversationId).data;
  const talk = conversation ?? loaded;
  const thread = useThread(conversationId, talk, isOpen);
  const { myId, rows, outbox, seenId } = thread;
  const pins = useThreadPins(talk, conversationId, thread.newest.data);
  const list = useRef<LongListRef<ThreadRow>>(null);
  const isStill = useReducedMotion();
  const [opened, setOpened] = useState<Opened>(null);
  /** Where somebody was just led to. */
  const [highlighted, setHighlighted] = useState<Message | null>(null);

  useEffect(() => {
    if (!highlighted) return;
    const timer = setTimeout(() => setHighlighted(null), HIGHLIGHT_MS);
    return () => clearTimeout(timer);
  }, [highlighted]);

  const nameOf = (message: Message) =>
    (talk && participantName(talk, message.senderId)) ?? message.senderName ?? undefined;

  /** A pin that is older than what is loaded can only be read in the list of pins. */
  const jumpTo = (pin: Message) => {
    const index = rows.findIndex(({ message }) => message.id === pin.id);
    pins.setListOpen(index < 0);
    if (index < 0) return;
    void list.current?.scrollToIndex({ index, animated: !isStill, viewPosition: 0.5 });
    setHighlighted({ ...pin });
  };

  const render = (row: ThreadRow) => {
    const { message, mine } = row;
    const { id, viaConversationId: channelId, readCount } = message;
    const hasReads = mine && readCount != null;
    const onChannel = channelId && onOpenConversation ? () => onOpenConversation(channelId) : undefined;
    const hasActions =
      talk && (canPinMessage(talk, message, myId) || hasReads || onChannel || canReportMessage(message, myId));
    const showActions = () => {
      haptic.medium();
      pins.clearErrors();
      setOpened({ kind: 'actions', message });
    };
    const tempId = tempIdOf(id);
    return (
      <MessageBubble
        row={row}
        senderName={nameOf(message)}
        highlighted={id === highlighted?.id}
        seen={id === seenId}
        outgoing={outbox.find((item) => item.tempId === tempId)}
        onActions={hasActions ? showActions : undefined}
        onReads={hasReads ? () => setOpened({ kind: 'reads', messageId: id }) : undefined}
        onChannel={onChannel}
      />
    );
  };

  const close = () => setOpened(null);
  return (
    <View style={styles.thread}>
      {pins.isLoading && <PinnedBarToCome />}
      {pins.list && pins.list.length > 0 && (
        <PinnedBar pins={pins.list} myId={myId} onJump={jumpTo} onOpenList={() => pins.setListOpen(true)} />
      )}
      <ThreadList list={list} thread={thread} conversation={talk} counterpartName={counterpartName} render={render} />
      <ThreadFooter
        conversationId={conversationId}
        conversation={talk}
        sessionId={sessionId}
        onSent={() => requestAnimationFrame(() => list.current?.scrollToEnd({ animated: !isStill }))}
      />
      <AfterFirstDraw>
        <PinsSheet pins={pins} onJump={jumpTo} />
        <MessageActionsSheet
          conversation={talk}
          message={opened?.kind === 'actions' ? opened.message : null}
          myId={myId}
          pins={pins}
          onClose={close}
          onReads={(messageId) => setOpened({ kind: 'reads', messageId })}
          onReport={(message) => setOpened({ kind: 'report', message })}
          onOpenChannel={onOpenConversation}
        />
        <ReadsSheet
          conversationId={conversationId}
          messageId={opened?.kind === 'reads' ? opened.messageId : null}
          onClose={close}
        />
        <ReportMessageSheet
          conversationId={conversationId}
          message={opened?.kind === 'report' ? opened.message : null}
          senderName={opened?.kind === 'report' ? nameOf(opened.message) : undefined}
          onClose={close}
        />
      </AfterFirstDraw>
    </View>
  );
}

const styles = StyleSheet.create({ thread: { flex: 1 } });
