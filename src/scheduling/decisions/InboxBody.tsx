/*
 * Loads the open proposals, sorts and splits them by whose decision they wait for, and draws a
 * card for each. `useDeciding` holds the state of all decisions, and `of(item)` hands each card
 * its own part. The list can change under a decision that is still open, so two things are watched
 * here: whether the order has settled enough for accepting, and whether a refused proposal has
 * left the list. In the second case the message goes out as a notice, since no card is left to
 * carry it.
 */
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { readState } from '#/api/read';
import { useNow } from '#/platform/clock';
import { useAuth } from '#/session/auth';
import { useUserDirectory, type NameOf } from '#/session/people/directory';
import { Banner, ErrorState, Section, Skeleton, Text, useSettled } from '#/ui';
import { useHeld } from '#/ui/form';
import { showNotice } from '#/ui/notices';
import { space } from '#/ui/theme';
import { useInbox, useViewerSide } from '../proposals/queries';
import type { InboxItem } from '../proposals/types';
import { turnOf, useDeciding } from './deciding';
import { DecisionCard } from './DecisionCard';
import { isMyDecision, newestFirst } from './rules';
import { otherSide } from './texts';

type Props = {
  /** Loads the proposals only while true. */
  enabled: boolean;
  /** Names that the caller knows. */
  nameOf?: NameOf;
};

/** The open proposals of the signed-in person, with everything that can be decided about them. */
export function InboxBody({ enabled, nameOf }: Props) {
  const side = useViewerSide();
  const me = useAuth().user?.uid;
  const now = useNow();
  const inbox = useInbox(enabled);
  const { isLoading, isError, refetch } = readState(inbox);
  // Sorted before the split below, so both sections inherit the order.
  const items = newestFirst(inbox.data ?? []);
  // One that has moved to another's place would be accepted unread.
  const isSettled = useSettled(items.map(turnOf).join(), String(inbox.data !== undefined));
  const { of, notice, closeNotice, refusal } = useDeciding(side, isSettled);
  // A card may name two people, the other side and the teacher, so both ids are looked up.
  const directory = useUserDirectory(items.flatMap((item) => [item.counterpartyUserId, item.instructorId]));

  // Only proposals still in the list are asked, so a slot chosen for one that has gone no longer
  // counts.
  useHeld(
    'choice',
    items.some((item) => of(item).chosen),
  );

  const name = (id: string) => nameOf?.(id) ?? directory.name(id);
  // Somebody else was faster, and the card that would say why has gone: below the next one the message would be wrong.
  const { item: decided, text: why } = refusal;
  // Compares turns and not just ids, so a proposal that is still listed but has moved on to
  // another turn also counts as gone.
  const isOver = why !== null && !items.some((one) => decided && turnOf(one) === turnOf(decided));
  // Reads the current names and text without making them dependencies, so the effect below runs
  // when `isOver` flips and not whenever a name loads. Clearing the refusal turns `isOver` false
  // again, ready for the next one.
  const tellOutcome = useEffectEvent(() => {
    showNotice({ title: name(decided?.counterpartyUserId ?? '') ?? otherSide(side), body: why ?? '', tone: 'error' });
    refusal.clear();
  });
  useEffect(() => {
    if (isOver) tellOutcome();
  }, [isOver]);

  // A name is taken from the caller or the directory, then from the proposal itself, and at last
  // from the general word for the other side; `||` lets an empty display name fall through too.
  // The teacher is named only to staff, and only for someone else's lesson.
  const card = (item: InboxItem) => {
    const { proposalId, counterpartyUserId, counterpartyDisplayName, instructorId } = item;
    return (
      <DecisionCard
        key={proposalId}
        item={item}
        side={side}
        now={now}
        name={name(counterpartyUserId) ?? (counterpartyDisplayName || otherSide(side))}
        teacher={side === 'staff' && instructorId !== me ? (name(instructorId) ?? 'Nauczyciel') : undefined}
        deciding={of(item)}
      />
    );
  };
  // The two filters are exact opposites, so each proposal lands in one section and none is lost.
  // The empty text also asks for `inbox.data`, because `mine` is empty while loading and after a
  // failure as well.
  const mine = items.filter((item) => isMyDecision(item, side));
  const others = items.filter((item) => !isMyDecision(item, side));

  return (
    <View>
      {notice && (
        <View style={styles.notice}>
          <Banner tone="success" title={`${notice.title}.`} onDismiss={closeNotice} dismissLabel="Zamknij komunikat">
            {notice.body}
          </Banner>
        </View>
      )}
      <Section title="Do decyzji" bare first>
        {isLoading && <Skeleton rows={2} />}
        {isError && <ErrorState compact onRetry={refetch} />}
        {mine.map(card)}
        {inbox.data && mine.length === 0 && (
          <Text variant="caption" tone="muted">
            Nic nie czeka na Twoją decyzję.
          </Text>
        )}
      </Section>
      {others.length > 0 && (
        <Section title="Czekają na drugą stronę" bare>
          {others.map(card)}
        </Section>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ notice: { marginBottom: space.md } });
