/*
 * Narrows the given people by excluded ids and typed text, and shows them as rows with checkboxes.
 * The caller owns the selection: a press reports an id through `onToggle`, and the ticks follow
 * from `selected`. The search text is the one state kept here, so it starts empty when the picker
 * is mounted anew. Waiting and failure are taken from `read` and settled before the list is drawn,
 * so an empty list is not mistaken for either.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { hasFailed, isWaiting } from '#/api/read';
import { messagingErrorMessage } from '#/api/refusals';
import { CheckMark, ErrorState, LongList, Pressable, SearchField, Skeleton, Text } from '#/ui';
import { useIsSending } from '#/ui/form';
import { space, useTheme } from '#/ui/theme';
import type { MessagingCandidates } from '../conversations/types';
import { NameAvatar } from '../list/leads';
import { matchesQuery } from '../match';
import type { useCandidates } from './queries';

type Person = MessagingCandidates['people'][number];

type Props = {
  people: readonly Person[];
  /**
   * May hold ids that are not on show, such as those hidden by the search.
   */
  selected: readonly string[];
  onToggle: (userId: string) => void;
  /** Never shown. */
  exclude?: ReadonlySet<string>;
  /** Where the people come from. */
  read: ReturnType<typeof useCandidates>;
  height: number;
  /**
   * Used when nothing is typed. Otherwise the empty list quotes the trimmed search text, and
   * blanks alone count as nothing typed.
   */
  emptyText: string;
};

/** A searchable list in which any number of people can be ticked. */
export function PeoplePicker({ people, selected, onToggle, exclude, read, height, emptyText }: Props) {
  const [text, setText] = useState('');
  // Filtering leaves `selected` alone: a ticked person whom the search hides stays picked and is
  // ticked again once the text is cleared.
  const shown = people.filter((one) => !exclude?.has(one.userId) && matchesQuery(one.displayName, text));
  // The search field stands outside the three-way choice, so it stays mounted, text and all, while
  // the read changes from waiting to failed or done.
  return (
    <View style={{ height, flexShrink: 1, gap: space.sm }}>
      <SearchField value={text} onChangeText={setText} placeholder="Szukaj osoby" />
      {isWaiting(read) ? (
        <Skeleton rows={5} height={44} />
      ) : hasFailed(read) ? (
        <ErrorState
          compact
          message={messagingErrorMessage(read.error, 'Nie udało się pobrać osób.')}
          onRetry={() => void read.refetch()}
        />
      ) : (
        <LongList
          data={shown}
          extraData={selected}
          keyExtractor={({ userId }) => userId}
          renderItem={({ item: { userId, displayName } }) => (
            <PersonToPick name={displayName} isPicked={selected.includes(userId)} onPress={() => onToggle(userId)} />
          )}
          ListEmptyComponent={
            <Text tone="muted" align="center" style={styles.empty}>
              {text.trim() ? `Brak osób dla „${text.trim()}”.` : emptyText}
            </Text>
          }
        />
      )}
    </View>
  );
}

/**
 * The whole row is the checkbox, so pressing the name or the avatar toggles too.
 */
function PersonToPick({ name, isPicked, onPress }: { name: string | null; isPicked: boolean; onPress: () => void }) {
  const { c } = useTheme();
  // Locks the row while true, so the selection can't be changed by a press during sending.
  const isSending = useIsSending();
  // The fallback serves both the visible text and the accessible name; the avatar gets the raw
  // name, which may be null.
  const label = name ?? 'Bez nazwy';
  return (
    <Pressable
      role="checkbox"
      aria-label={label}
      aria-checked={isPicked}
      aria-disabled={isSending}
      disabled={isSending}
      onPress={onPress}
      style={[styles.row, { borderBottomColor: c.line }]}
    >
      <NameAvatar name={name} size={32} />
      <Text variant="row" numberOfLines={1} style={styles.name}>
        {label}
      </Text>
      <CheckMark checked={isPicked} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  empty: { paddingVertical: space.xl },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md, minHeight: 52, borderBottomWidth: 1 },
  name: { flex: 1 },
});
