/*
 * Lists what one can do with a message and leaves out the rows that don't apply. The outer
 * component decides whether the sheet is open and which message it shows; `Actions` works out the
 * rows and runs the pin writes. Readers and reports aren't handled here: their rows hand the
 * message to the parent, which swaps the sheet.
 */
import { View } from 'react-native';
import { canPinMessage } from '#/messaging/conversations/rules';
import { dayAndTime } from '#/messaging/conversations/texts';
import type { Conversation } from '#/messaging/conversations/types';
import type { Message } from '#/messaging/messages/types';
import { PIN_LIMIT } from '#/messaging/pins/rules';
import type { ThreadPins } from '#/messaging/pins/use-thread-pins';
import { useNow } from '#/platform/clock';
import { ActionRow, ErrorText, Sheet, Text, useOpened } from '#/ui';
import { useSheetWrite } from '#/ui/sheet-write';
import { dotted } from '#/ui/text/dotted';
import { radius, space, useTheme } from '#/ui/theme';
import { readCountOf } from '../bubble/rules';
import { isMine } from '../use-thread';
import { canReportMessage } from './reporting';

type Props = {
  conversation?: Conversation;
  /** Null closes the sheet. */
  message: Message | null;
  myId?: string;
  pins: ThreadPins;
  onClose: () => void;
  onReads: (messageId: string) => void;
  onReport: (message: Message) => void;
  onOpenChannel?: (conversationId: string) => void;
};

/** What can be done with one message. */
export function MessageActionsSheet({ message, onClose, ...rest }: Props) {
  const now = useNow();
  // `message` says whether the sheet is open, `shown` what is drawn in it, so the content needn't
  // vanish while the sheet closes. As a key, `opening` starts `Actions` anew, so that an error
  // from an earlier opening isn't carried over.
  const { value: shown, opening } = useOpened(message, message && message.id);
  return (
    <Sheet
      open={message !== null}
      onClose={onClose}
      title="Wiadomość"
      subtitle={
        shown ? dotted(isMine(shown, rest.myId) ? 'Ty' : shown.senderName, dayAndTime(shown.sentAt, now)) : undefined
      }
    >
      {shown && <Actions key={opening} message={shown} isOpen={message !== null} onClose={onClose} {...rest} />}
    </Sheet>
  );
}

function Actions({
  conversation,
  message,
  isOpen,
  myId,
  pins,
  onClose,
  onReads,
  onReport,
  onOpenChannel,
}: Props & { message: Message; isOpen: boolean }) {
  const { id, body, pinnedAt, readCount, viaConversationId: channelId, viaTitle } = message;
  // Without a loaded conversation nothing can be pinned. Where it is allowed, `pinnedAt` picks
  // between the two rows, so they never show together.
  const canPin = conversation !== undefined && canPinMessage(conversation, message, myId);
  const { run, busy, error } = useSheetWrite(isOpen);
  // Handed to `pins`, so that a pin or unpin runs through this sheet's own `busy` and `error` and
  // has the means to close it when done.
  const sheet = { send: run, done: onClose };
  // Reaching the limit is enough: the next pin would exceed it. Unpinning stays possible, as it is
  // what makes room again.
  const isFull = pins.ownCount >= PIN_LIMIT;
  // The row for readers tests against null, so a count of 0 still shows it; a plain truth check
  // would hide it until somebody had read the message. `busy` blocks just the pin rows, since the
  // others write nothing from here.
  return (
    <View style={{ gap: 2 }}>
      <Quote text={body} lines={4} />
      {canPin && pinnedAt && (
        <ActionRow
          icon="pinOff"
          label="Odepnij"
          meta="Zniknie z paska przypiętych."
          disabled={busy !== null}
          onPress={() => pins.unpin(id, sheet)}
        />
      )}
      {canPin && !pinnedAt && (
        <ActionRow
          icon="pin"
          label="Przypnij"
          meta={isFull ? `Możesz przypiąć maksymalnie ${PIN_LIMIT} wiadomości.` : 'Pojawi się na pasku pod nagłówkiem.'}
          disabled={busy !== null || isFull}
          onPress={() => pins.pin(id, sheet)}
        />
      )}
      {isMine(message, myId) && readCount != null && (
        <ActionRow
          icon="checks"
          label="Kto przeczytał"
          meta={readCountOf(message) ?? undefined}
          onPress={() => onReads(id)}
        />
      )}
      {channelId && onOpenChannel && (
        <ActionRow
          icon="megaphone"
          label="Pokaż kanał"
          meta={viaTitle ?? undefined}
          onPress={() => {
            // The sheet is shut first, so that it isn't left open over a thread that the user is
            // leaving.
            onClose();
            onOpenChannel(channelId);
          }}
        />
      )}
      {canReportMessage(message, myId) && (
        <ActionRow
          icon="flag"
          tone="danger"
          label="Zgłoś"
          meta="Trafi do administracji szkoły i do pelvan."
          onPress={() => onReport(message)}
        />
      )}
      <ErrorText live>{error}</ErrorText>
    </View>
  );
}

/** The message that a sheet is about. */
export function Quote({ text, name, lines }: { text: string; name?: string; lines: number }) {
  const { c } = useTheme();
  // A message may hold nothing but attachments. Its text is then empty, and a word for an
  // attachment stands in, so the quote is never blank.
  return (
    <View style={{ padding: space.md, marginBottom: space.sm, borderRadius: radius.panel, backgroundColor: c.fill }}>
      {name && (
        <Text variant="caption" tone="muted">
          {name}
        </Text>
      )}
      <Text numberOfLines={lines}>{text || 'Załącznik'}</Text>
    </View>
  );
}
