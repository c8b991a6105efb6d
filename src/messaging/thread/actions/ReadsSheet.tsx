/*
 * Loads who has read a message and shows two lists, those who have and those who haven't, with the
 * totals in the subtitle. The id in the props opens and closes the sheet, while the remembered one
 * names the message to load. Waiting, failure and data each have their own part in the sheet.
 */
import { View } from 'react-native';
import { hasFailed, isWaiting } from '#/api/read';
import { messagingErrorMessage } from '#/api/refusals';
import { dayAndTime } from '#/messaging/conversations/texts';
import { NameAvatar } from '#/messaging/list/leads';
import { useMessageReads } from '#/messaging/messages/queries';
import { useNow } from '#/platform/clock';
import { ErrorState, ListRow, Section, Sheet, Skeleton, Text, useOpened } from '#/ui';

type Props = {
  conversationId: string;
  /** Null closes the sheet. */
  messageId: string | null;
  onClose: () => void;
};

/** Who has read a message, and who has not. */
export function ReadsSheet({ conversationId, messageId, onClose }: Props) {
  const now = useNow();
  // Still holds the last id after `messageId` has become null, so the query keeps pointing at the
  // same message while the sheet closes. Whether it is open is passed on separately.
  const { value } = useOpened(messageId, messageId);
  const reads = useMessageReads(conversationId, value ?? '', messageId !== null);
  const { data } = reads;
  // The subtitle stays away until there is data, so no false count appears first.
  return (
    <Sheet
      open={messageId !== null}
      onClose={onClose}
      full
      title="Kto przeczytał"
      subtitle={data && `${data.read} z ${data.total}`}
    >
      {isWaiting(reads) && <Skeleton rows={4} height={44} />}
      {hasFailed(reads) && (
        <ErrorState
          compact
          message={messagingErrorMessage(reads.error, 'Nie udało się pobrać odczytów.')}
          onRetry={() => void reads.refetch()}
        />
      )}
      {data && (
        <>
          <People title="Przeczytali" people={data.readers} empty="Nikt jeszcze nie przeczytał." now={now} />
          <People title="Nie przeczytali" people={data.unread} empty="Wszyscy przeczytali." now={now} />
        </>
      )}
    </Sheet>
  );
}

/**
 * `readAt` may be missing, as for people who haven't read the message; their row then has no
 * subtitle.
 */
type Person = { userId: string; displayName: string | null; readAt?: string | null };

type PeopleProps = { title: string; people: readonly Person[]; empty: string; now: Date };

/**
 * The heading carries the length of the list, so an empty one shows 0 along with its own text.
 * `last` marks the final row: of three people, the one at index 2.
 */
const People = ({ title, people, empty, now }: PeopleProps) => (
  <Section title={`${title} · ${people.length}`} bare>
    {people.length === 0 && (
      <Text variant="caption" tone="muted">
        {empty}
      </Text>
    )}
    <View>
      {people.map(({ userId, displayName, readAt }, index) => (
        <ListRow
          key={userId}
          title={displayName ?? 'Bez nazwy'}
          subtitle={readAt && dayAndTime(readAt, now)}
          left={<NameAvatar name={displayName} size={32} />}
          last={index === people.length - 1}
        />
      ))}
    </View>
  </Section>
);
