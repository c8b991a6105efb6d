/*
 * Builds the screen of one conversation from the bar of pins, the list of messages, the place to
 * write and the sheets that open over them. Data comes from `useThread` and `useThreadPins` and
 * goes down as props; presses come back through callbacks, which set `opened` for the sheets or
 * call `jumpTo` for a pin. The refs to the list and the text field live here because siblings need
 * them: a send in the footer scrolls the list, and an unsent message taken out of the list can put
 * the focus into the footer's field.
 */
import { useEffect, useRef, useState, type ComponentRef } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';
import { leaveButton } from '#/platform/focus/focus';
import { Later, useReadOut, useReducedMotion, type LongListRef } from '#/ui';
import { showNotice, type NoticeInput } from '#/ui/notices';
import { sentences } from '#/ui/text/sentences';
import { useConversation } from '../conversations/queries';
import type { Conversation } from '../conversations/types';
import type { Message } from '../messages/types';
import { awaitsServer, tempIdOf } from '../outbox/outgoing';
import { PinnedBar, PinnedBarToCome } from '../pins/PinnedBar';
import { useThreadPins } from '../pins/use-thread-pins';
import { MessageBubble } from './bubble/MessageBubble';
import { useStayAtFoot } from './stay-at-foot';
import { ThreadFooter } from './ThreadFooter';
import { ThreadList } from './ThreadList';
import { ThreadSheets, type Opened } from './ThreadSheets';
import { useThread, type ThreadRow } from './use-thread';

const HIGHLIGHT_MS = 1600;
/**
 * Shown when a pin isn't among the loaded rows, so there is nothing to scroll to.
 */
const FURTHER_BACK: NoticeInput = {
  tone: 'info',
  title: 'To starsza wiadomość.',
  body: 'Przewiń rozmowę w górę, żeby ją zobaczyć.',
};

type Props = {
  conversationId: string;
  /** Whether it is on screen: not in another tab or a closed sheet. */
  isOpen: boolean;
  /** The live lesson in which the messages are written. */
  sessionId?: string | null;
  /**
   * Passed on to the list, where it picks the words for an empty conversation.
   */
  counterpartName?: string;
  /** Where the screen has it already. */
  conversation?: Conversation;
  /** Opens another conversation, where there is a way to it. */
  onOpenConversation?: (conversationId: string) => void;
};

/** One conversation: its pins, its messages, and the place to write. Give it the conversation's id as its key. */
export function Thread({
  conversationId,
  isOpen,
  sessionId,
  counterpartName,
  conversation: given,
  onOpenConversation,
}: Props) {
  // Hooks can't be called conditionally, so this one stays even when the screen has handed a
  // conversation in; `given` then wins over whatever was loaded.
  const loaded = useConversation(given ? '' : conversationId).data;
  const conversation = given ?? loaded;
  const thread = useThread(conversationId, conversation, isOpen);
  const { myId, rows, outbox, seenId } = thread;
  // The first failed item that also passes `awaitsServer` is read out. With none, `undefined` goes
  // to `useReadOut`.
  const heldUp = outbox.find((item) => item.status === 'failed' && awaitsServer(item));
  useReadOut(heldUp && sentences('Nie wysłano', heldUp.failure?.message));
  // One value for all that opens from a message, so two of those sheets can't be open at once. The
  // list of pins has its own flag in `pins`.
  const [opened, setOpened] = useState<Opened | null>(null);
  const pins = useThreadPins(conversation, conversationId, thread.newest.data);
  const list = useRef<LongListRef<ThreadRow>>(null);
  const foot = useStayAtFoot(list);
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  // Runs after an unsent message has left the list. If its words went back into the field, the
  // field takes the focus; if not, `leaveButton` gets the field instead.
  const takenOut = (isInField: boolean) => {
    foot.stay();
    if (isInField) field.current?.focus();
    else leaveButton(field.current);
  };
  const isStill = useReducedMotion();
  /** The message to which somebody was just led. */
  const [highlighted, setHighlighted] = useState<Message | null>(null);

  // The cleanup stops the timer of an earlier jump, which would otherwise cut the next highlight
  // short. With jumps at 0 and 1000 ms, the second highlight lasts until 2600 ms, not 1600.
  useEffect(() => {
    if (!highlighted) return;
    const timer = setTimeout(() => setHighlighted(null), HIGHLIGHT_MS);
    return () => clearTimeout(timer);
  }, [highlighted]);

  /** A pin that is older than what is loaded can only be read in the list of pins. */
  const jumpTo = (pin: Message) => {
    const index = rows.findIndex(({ message }) => message.id === pin.id);
    // One call for both outcomes: a pin that was found closes the list of pins, to uncover the
    // thread, and one that wasn't (index -1) opens it or leaves it open.
    pins.setListOpen(index < 0);
    if (index < 0) return void showNotice(FURTHER_BACK);
    void foot.leadTo(index, !isStill);
    // The copy gives the state a new identity. Setting the same object again would be ignored by
    // React, and a second jump to the same pin would not restart the timer.
    setHighlighted({ ...pin });
  };

  const render = (row: ThreadRow) => {
    const { id } = row.message;
    // A row and its outbox item meet through the temporary id. Where none matches, `outgoing` is
    // undefined.
    const tempId = tempIdOf(id);
    return (
      <MessageBubble
        row={row}
        conversation={conversation}
        myId={myId}
        highlighted={id === highlighted?.id}
        seen={id === seenId}
        outgoing={outbox.find((item) => item.tempId === tempId)}
        onOpen={setOpened}
        onOpenConversation={onOpenConversation}
        onTakenOut={takenOut}
      />
    );
  };

  // `onSent` fires as soon as the message is handed over, so the scroll waits a frame for the new
  // row; at once, it could aim at the old end of the list.
  return (
    <View style={styles.thread}>
      {pins.isLoading && <PinnedBarToCome />}
      {pins.list && pins.list.length > 0 && (
        <PinnedBar pins={pins.list} myId={myId} onJump={jumpTo} onOpenList={() => pins.setListOpen(true)} />
      )}
      <ThreadList
        list={list}
        foot={foot}
        thread={thread}
        conversation={conversation}
        counterpartName={counterpartName}
        render={render}
      />
      <ThreadFooter
        conversationId={conversationId}
        conversation={conversation}
        sessionId={sessionId}
        field={field}
        onSent={() => requestAnimationFrame(() => list.current?.scrollToEnd({ animated: !isStill }))}
      />
      <Later wanted={opened !== null || pins.isListOpen}>
        <ThreadSheets
          conversationId={conversationId}
          conversation={conversation}
          myId={myId}
          pins={pins}
          opened={opened}
          onOpen={setOpened}
          onJump={jumpTo}
          onOpenConversation={onOpenConversation}
        />
      </Later>
    </View>
  );
}

const styles = StyleSheet.create({ thread: { flex: 1 } });
