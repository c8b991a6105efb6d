/*
 * Chooses what stands below the messages: the composer, or a read-only strip that says why one
 * can't write. Announcements are sorted out first, then conversations that don't refuse posting
 * get the composer, and the rest is split into channels for senders only and archived ones. The
 * read-only strips also carry `UnsentWords`, so that words begun earlier stay within reach. Under
 * announcements, people who aren't staff get a way to start a conversation with a teacher as well.
 */
import { useState, type ComponentProps, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { messagingErrorMessage } from '#/api/refusals';
import { useAuth } from '#/session/auth';
import { useUserDirectory } from '#/session/people/directory';
import { Button, ErrorText, Icon, Text, Sheet } from '#/ui';
import { useSheetWrite } from '#/ui/sheet-write';
import { space, useTheme } from '#/ui/theme';
import { useMessagingActions } from '../actions';
import { Composer } from '../composer/Composer';
import { useConversationWith } from '../conversations/opening';
import { useCounterparts } from '../conversations/queries';
import { canManage, typeOf } from '../conversations/rules';
import { writeToLabel } from '../conversations/texts';
import type { Conversation } from '../conversations/types';
import { PeopleToWriteTo } from '../list/PeopleToWriteTo';
import { useOutboxActions } from '../outbox/outbox';
import { UnsentWords } from './UnsentWords';

type Props = {
  conversationId: string;
  /** Missing until it is loaded. One may already write before that. */
  conversation?: Conversation;
  /**
   * Goes out with each message. When set, it also turns the camera off and makes the emoji
   * compact.
   */
  sessionId?: string | null;
  /**
   * Takes its type from the composer's own prop, so the two can't drift apart.
   */
  field: ComponentProps<typeof Composer>['field'];
  /**
   * Called right after the message is handed to the outbox, without waiting for the server.
   */
  onSent: () => void;
};

/** The place to write, or the reason why there is none. */
export function ThreadFooter({ conversationId, conversation, sessionId = null, field, onSent }: Props) {
  // All hooks stand before the first return. The conversation may load later and lead to another
  // branch, and the order of hooks must not change with it.
  const { send } = useOutboxActions();
  const { archive } = useMessagingActions();
  const { run, busy, error } = useSheetWrite();
  const unsent = <UnsentWords conversationId={conversationId} />;
  // Has to come before the check of `canPost`: an announcements channel where that isn't false
  // would otherwise get the composer.
  if (conversation && typeOf(conversation) === 'ANNOUNCEMENTS')
    return <AnnouncementsFooter>{unsent}</AnnouncementsFooter>;
  // Only an explicit `false` takes the composer away. A conversation not yet loaded gives
  // `undefined !== false`, which is true, so one can write at once. Below this block the
  // conversation is known to exist.
  if (conversation?.canPost !== false) {
    return (
      <Composer
        conversationId={conversationId}
        field={field}
        allowCamera={!sessionId}
        compactEmoji={Boolean(sessionId)}
        onSend={(body, attachments) => {
          send({ conversationId, body, attachments, sessionId });
          onSent();
        }}
      />
    );
  }
  if (!conversation.archivedAt)
    return <ReadOnlyFooter text="W tym kanale piszą tylko nadawcy.">{unsent}</ReadOnlyFooter>;
  // `mutateAsync` returns a promise, which lets `run` wait for the end and learn of a failure;
  // `busy` and `error` then feed the button and the text below it.
  const bringBack = () =>
    run({
      send: () => archive.mutateAsync({ conversationId, archived: false }),
      lost: 'Nie udało się przywrócić kanału.',
      failed: messagingErrorMessage,
      notice: () => ({ title: 'Kanał przywrócony z archiwum.' }),
      isSeen: true,
    });
  return (
    <ReadOnlyFooter text="Kanał jest zarchiwizowany. Nowych wiadomości nie wyślesz.">
      {canManage(conversation) && (
        <Button
          block
          icon="archive"
          label="Przywróć z archiwum"
          loading={busy !== null}
          onPress={() => void bringBack()}
        />
      )}
      <ErrorText live>{error}</ErrorText>
      {unsent}
    </ReadOnlyFooter>
  );
}

/** In place of the composer: why one can't write here. However much it holds, the messages keep half of the room. */
function ReadOnlyFooter({ text, children }: { text: string; children?: ReactNode }) {
  const { c } = useTheme();
  const { bottom } = useSafeAreaInsets();
  // The bottom inset is added to the padding, so the last line stays clear of the system's own
  // bar. Icon and text form one accessible element, read out as `text`; the children stay outside
  // it so that their buttons can be reached.
  return (
    <ScrollView
      style={[styles.footer, { borderTopColor: c.line, backgroundColor: c.surface }]}
      contentContainerStyle={[styles.content, { paddingBottom: space.md + bottom }]}
    >
      <View accessible aria-label={text} style={styles.row}>
        <Icon name="lock" size={16} strokeWidth={2} color={c.muted} />
        <Text variant="caption" tone="muted" style={styles.text}>
          {text}
        </Text>
      </View>
      {children}
    </ScrollView>
  );
}

const WHAT_IT_IS = 'Tu szkoła publikuje ogłoszenia.';

function AnnouncementsFooter({ children }: { children: ReactNode }) {
  // Two components rather than one with a condition, so the teachers are looked up only for those
  // who are offered the button. A missing user counts as not staff.
  return useAuth().user?.isStaff ? (
    <ReadOnlyFooter text={WHAT_IT_IS}>{children}</ReadOnlyFooter>
  ) : (
    <QuestionFooter>{children}</QuestionFooter>
  );
}

/** Announcements can't be answered, so students are led to their own teachers. */
function QuestionFooter({ children }: { children: ReactNode }) {
  const [isChoosing, setChoosing] = useState(false);
  // Empty until the counterparts have arrived, and the button is left out for as long.
  const ids = (useCounterparts().data ?? []).map(({ userId }) => userId);
  const { name } = useUserDirectory(ids);
  // Closes the sheet once a conversation has opened. Where the button started it directly, the
  // sheet was closed already and nothing changes.
  const conversation = useConversationWith({ onOpened: () => setChoosing(false) });
  // Set just when there is a single teacher. With one id the button names that person and starts
  // the conversation; with two, `onlyId` is undefined and the button opens the sheet to choose
  // from.
  const [onlyId] = ids.length === 1 ? ids : [];
  // Stands under the button while the sheet is closed and inside the sheet otherwise, so a failure
  // appears where the press was made.
  const error = <ErrorText live>{conversation.error}</ErrorText>;

  return (
    <ReadOnlyFooter text={`${WHAT_IT_IS} Masz pytanie? Napisz do swojego nauczyciela.`}>
      {ids.length > 0 && (
        <>
          <Button
            block
            icon="message"
            label={writeToLabel(onlyId && name(onlyId))}
            loading={conversation.isOpening && !isChoosing}
            onPress={() => (onlyId ? conversation.start(onlyId) : setChoosing(true))}
          />
          {!isChoosing && error}
        </>
      )}
      {children}
      <Sheet
        open={isChoosing}
        onClose={() => setChoosing(false)}
        title="Napisz do nauczyciela"
        subtitle="Wybierz, z kim chcesz porozmawiać"
      >
        <PeopleToWriteTo
          people={ids.map((id) => ({ id, name: name(id) ?? 'Nauczyciel' }))}
          labelOf={(teacher) => `Napisz: ${teacher}`}
          conversation={conversation}
        />
        {error}
      </Sheet>
    </ReadOnlyFooter>
  );
}

/**
 * `flexGrow: 0` overrides the growth that a ScrollView has by default: the strip is as tall as its
 * content, up to half of its parent, and scrolls beyond that. The percentage needs a parent with a
 * height of its own, which the thread has through `flex: 1`.
 */
const styles = StyleSheet.create({
  footer: { flexGrow: 0, maxHeight: '50%', borderTopWidth: 1 },
  content: { gap: space.sm, paddingTop: space.md, paddingHorizontal: space.lg },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  text: { flex: 1 },
});
