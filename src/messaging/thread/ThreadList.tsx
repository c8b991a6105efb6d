/*
 * Shows the rows of a thread from the foot upwards, or what stands in for them: a skeleton, an
 * error with a retry, or words for an empty conversation. `newest` is the first read, `older`
 * pages backwards, and `rows` is what gets drawn. Rows may exist before the first read has ended,
 * so its waiting and error states appear both in the empty view and at the head of the list.
 */
import type { ReactElement, RefObject } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { hasFailed, isWaiting } from '#/api/read';
import { Button, EmptyState, ErrorState, LongList, type LongListRef } from '#/ui';
import { radius, space, useTheme, useWindowClass } from '#/ui/theme';
import { typeOf } from '../conversations/rules';
import type { Conversation } from '../conversations/types';
import type { useStayAtFoot } from './stay-at-foot';
import type { ThreadRow, ThreadData } from './use-thread';

type Props = {
  /**
   * Filled only while there are rows. In the empty view no list is mounted and the ref holds null,
   * so callers must allow for that.
   */
  list: RefObject<LongListRef<ThreadRow> | null>;
  /**
   * Its three handlers all have to be attached to the list, since they tell it of scrolling, of
   * growing content and of a changed height.
   */
  foot: ReturnType<typeof useStayAtFoot>;
  thread: ThreadData;
  conversation?: Conversation;
  /** The other person of a direct conversation. */
  counterpartName?: string;
  render: (row: ThreadRow) => ReactElement;
};

/**
 * The widths serve as React keys too, so no two may be equal.
 */
const SKELETONS = [
  ['62%', 'flex-start'],
  ['48%', 'flex-end'],
  ['70%', 'flex-start'],
] as const;

function ThreadSkeleton() {
  const { c } = useTheme();
  return (
    <View accessible role="progressbar" aria-label="Ładowanie wiadomości" style={styles.skeleton}>
      {SKELETONS.map(([width, alignSelf]) => (
        <View key={width} style={[styles.ghost, { width, alignSelf, backgroundColor: c.fill }]} />
      ))}
    </View>
  );
}

/**
 * An unloaded conversation has no type and falls through to the last line.
 */
function emptyText(conversation: Conversation | undefined, counterpartName?: string): string {
  const type = conversation && typeOf(conversation);
  if (type === 'ANNOUNCEMENTS') return 'Szkoła nie opublikowała jeszcze ogłoszeń.';
  // Only an explicit `false` drops the invitation to write, in line with the footer, which shows
  // the composer in the other cases.
  if (type === 'BROADCAST')
    return conversation?.canPost === false ? 'Brak ogłoszeń.' : 'Brak ogłoszeń. Napisz pierwsze.';
  return counterpartName ? 'Brak wiadomości. Zacznij rozmowę.' : 'Brak wiadomości.';
}

/** The messages, the newest at the foot. Older ones are loaded before one has scrolled up to them. */
export function ThreadList({ list, foot, thread, conversation, counterpartName, render }: Props) {
  const { gutter } = useWindowClass();
  const { newest, older, rows } = thread;
  // The state of the first read, kept in one place because both returns below use it.
  const unread = (
    <>
      {isWaiting(newest) && <ThreadSkeleton />}
      {hasFailed(newest) && (
        <ErrorState message="Nie udało się pobrać wiadomości." onRetry={() => void newest.refetch()} />
      )}
    </>
  );
  // The words for an empty conversation wait for `newest.data`. Without that check they would
  // claim there are no messages while these are still loading or have failed.
  if (rows.length === 0) {
    return (
      <View style={[styles.list, { paddingHorizontal: gutter }]}>
        {unread}
        {newest.data && <EmptyState title={emptyText(conversation, counterpartName)} />}
      </View>
    );
  }
  const loadOlder = () => void older.loadOlder();
  // The threshold is a share of the list's height: at 700 points, older messages are asked for
  // about 420 points before the top. The header keeps a button for the same call, so a failed load
  // can be tried again by hand. While there is more to load, that header takes the place of
  // `unread`.
  return (
    // Live announcements are off: the list mounts old messages while one scrolls, and they are not news.
    <View role="log" aria-live="off" style={styles.log}>
      <LongList
        ref={list}
        onScroll={foot.onScroll}
        onContentSizeChange={foot.onContentSizeChange}
        onLayout={foot.onLayout}
        data={rows}
        keyExtractor={({ message }) => message.id}
        renderItem={({ item }) => render(item)}
        onStartReachedThreshold={0.6}
        onStartReached={loadOlder}
        maintainVisibleContentPosition={{ startRenderingFromBottom: true }}
        contentContainerStyle={{ paddingHorizontal: gutter, paddingVertical: space.sm }}
        ListHeaderComponent={
          older.hasMore ? (
            <View style={styles.older}>
              {older.loading ? (
                <ActivityIndicator aria-label="Wczytywanie starszych wiadomości" />
              ) : (
                <Button
                  size="sm"
                  variant="ghost"
                  style={{ alignSelf: 'center' }}
                  label={older.failed ? 'Nie udało się. Spróbuj ponownie' : 'Wczytaj starsze wiadomości'}
                  onPress={loadOlder}
                />
              )}
            </View>
          ) : (
            // One's own new message may be there before the rest is loaded.
            unread
          )
        }
      />
    </View>
  );
}

/**
 * An empty view is aligned to the end, so its words stand where the newest message would. The
 * fixed minimum of `older` limits the jump when the button and the spinner change places.
 */
const styles = StyleSheet.create({
  log: { flex: 1 },
  list: { flex: 1, justifyContent: 'flex-end', paddingBottom: space.md },
  skeleton: { gap: space.md, paddingVertical: space.lg },
  ghost: { height: 40, borderRadius: radius.bubble },
  older: { alignItems: 'center', justifyContent: 'center', minHeight: 52 },
});
