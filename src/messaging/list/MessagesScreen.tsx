/*
 * Draws the list of conversations with its search, its filters and the sheets that start a new
 * conversation or channel. The conversations are put in order and given titles, then narrowed by
 * filter and search, and only that result reaches the list. Filter, search text and the open sheet
 * are local state, while the conversations come from a query that polls. A press on a row and a
 * newly created channel take the same way: messages are fetched ahead, then the route changes.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useIsFocused, useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { hasFailed } from '#/api/read';
import { messagingErrorMessage } from '#/api/refusals';
import { useNow } from '#/platform/clock';
import { useAuth } from '#/session/auth';
import { useUserDirectory } from '#/session/people/directory';
import {
  Button,
  EmptyState,
  ErrorState,
  FilterChips,
  IconButton,
  LongList,
  Screen,
  SearchField,
  Skeleton,
  type FilterItem,
} from '#/ui';
import { space } from '#/ui/theme';
import { ChannelCreatorSheet } from '../channels/creator/ChannelCreatorSheet';
import { useConversations } from '../conversations/queries';
import { conversationTitle, counterpartOf, participantName } from '../conversations/rules';
import { fetchAhead } from '../messages/queries';
import { ConversationRow } from './ConversationRow';
import { LostRows } from './LostRows';
import { NewConversationSheet } from './NewConversationSheet';
import { inOrder, unreadTotal, visibleEntries, type ListFilter } from './rules';

const POLL_MS = 30_000;

/** All conversations of a person, the latest first. */
export function MessagesScreen() {
  const router = useRouter();
  const client = useQueryClient();
  const { user } = useAuth();
  // Given to the list as `extraData` too: its data stays the same when only the time moves on, and
  // the rows would not be drawn again.
  const now = useNow();
  const isStaff = user?.isStaff ?? false;
  const [filter, setFilter] = useState<ListFilter>('all');
  const [text, setText] = useState('');
  // One state for both sheets, so that they can't be open together.
  const [sheet, setSheet] = useState<'person' | 'channel' | null>(null);
  // The interval is 0 while another screen has the focus, and 30 seconds while this one has it.
  const query = useConversations(true, useIsFocused() ? POLL_MS : 0);
  // An empty list here may also mean that nothing has loaded yet. Where that matters, `query.data`
  // itself is checked: without that check in the header, LostRows would take every conversation
  // with unsent words for a lost one.
  const conversations = query.data ?? [];

  // Only the people whose conversation brings no name are looked up in the directory. Returning []
  // from flatMap leaves a conversation out, be it without a counterpart or with a name already
  // known.
  const nameless = conversations.flatMap((one) => {
    const other = counterpartOf(one, user?.uid);
    return other && !participantName(one, other) ? other : [];
  });
  const { name } = useUserDirectory(nameless);
  // Titles are made before filtering, because the search compares against them.
  const entries = inOrder(conversations).map((conversation) => ({
    conversation,
    title: conversationTitle(conversation, user?.uid, name),
  }));
  const shown = visibleEntries(entries, filter, text);
  const open = (id: string) => {
    // Started before the route changes, so that the request is already on its way when the
    // conversation's screen is drawn.
    fetchAhead(client, id);
    router.navigate({ pathname: '/messages/[id]', params: { id } });
  };

  const filters: FilterItem<ListFilter>[] = [
    { id: 'all', label: 'Wszystkie' },
    { id: 'unread', label: 'Nieprzeczytane', count: Math.min(99, unreadTotal(conversations)) },
    ...(isStaff ? [{ id: 'channels' as const, label: 'Kanały' }] : []),
  ];

  // Shown when no entry is left, so the order of the checks decides which reason is given. A
  // failure and a first load come before the search, and the search before the filter: with "abc"
  // typed under the unread filter, the text speaks of "abc".
  const inPlaceOfRows = () => {
    if (hasFailed(query)) {
      const message = messagingErrorMessage(query.error, 'Nie udało się pobrać rozmów.');
      return <ErrorState message={message} onRetry={() => void query.refetch()} />;
    }
    if (!query.data) return <Skeleton rows={5} height={64} />;
    if (text.trim()) return <EmptyState title={`Brak rozmów dla „${text.trim()}”`} />;
    if (filter === 'unread') return <EmptyState title="Wszystko przeczytane" />;
    // Only staff are offered the chip that sets this filter, so the button isn't tied to `isStaff`
    // again.
    if (filter === 'channels') {
      const create = <Button icon="megaphone" label="Nowy kanał" onPress={() => setSheet('channel')} />;
      return <EmptyState title="Nie masz jeszcze kanałów" action={create} />;
    }
    // What remains is the full list without a search: the person has no conversations at all.
    const begin = <Button variant="primary" icon="plus" label="Nowa rozmowa" onPress={() => setSheet('person')} />;
    return <EmptyState title="Brak rozmów" action={begin} />;
  };

  return (
    <Screen
      title="Wiadomości"
      layout="fixed"
      maxWidth={760}
      action={
        <View style={styles.actions}>
          {isStaff && <IconButton icon="megaphone" label="Nowy kanał" onPress={() => setSheet('channel')} />}
          <IconButton primary icon="plus" label="Nowa rozmowa" onPress={() => setSheet('person')} />
        </View>
      }
    >
      <LongList
        style={styles.list}
        contentContainerStyle={styles.content}
        data={shown}
        extraData={now}
        keyExtractor={({ conversation }) => conversation.id}
        renderItem={({ item, index }) => (
          <ConversationRow
            entry={item}
            myId={user?.uid}
            isStaff={isStaff}
            now={now}
            first={index === 0}
            last={index === shown.length - 1}
            onOpen={open}
          />
        )}
        onRefresh={query.refetch}
        // A conversation with a new message moves to the top, and should be in view there.
        maintainVisibleContentPosition={{ disabled: true }}
        ListHeaderComponent={
          <View style={styles.head}>
            <SearchField value={text} onChangeText={setText} placeholder="Szukaj w rozmowach" />
            <FilterChips items={filters} value={filter} onChange={setFilter} accessibilityLabel="Filtr rozmów" />
            {query.data && filter === 'all' && !text.trim() && <LostRows conversations={conversations} onOpen={open} />}
          </View>
        }
        ListEmptyComponent={inPlaceOfRows()}
      />
      <NewConversationSheet
        open={sheet === 'person'}
        conversations={conversations}
        isStaff={isStaff}
        onClose={() => setSheet(null)}
      />
      {isStaff && (
        <ChannelCreatorSheet
          open={sheet === 'channel'}
          onClose={() => setSheet(null)}
          onCreated={({ id }) => open(id)}
        />
      )}
    </Screen>
  );
}

/**
 * The negative margin of `list` and the padding of `content` are both space.xs and cancel out, so
 * the rows stay in line with the rest of the screen.
 */
const styles = StyleSheet.create({
  actions: { flexDirection: 'row', gap: space.sm },
  // Room for the focus ring of the field, which a list would cut off.
  list: { marginHorizontal: -space.xs },
  content: { paddingHorizontal: space.xs, paddingBottom: space.lg },
  head: { gap: space.md, paddingTop: space.xs, paddingBottom: space.sm },
});
