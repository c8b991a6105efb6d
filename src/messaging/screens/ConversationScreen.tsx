import { useIsFocused, useLocalSearchParams } from 'expo-router';
import { useEffect } from 'react';
import { isWaiting } from '../../api/read';
import { KeyboardSpace } from '../../platform/keyboard';
import { useGoBack } from '../../platform/go-back';
import { ErrorState, LongList, Screen, Skeleton } from '../../ui';
import { useMessagingActions } from '../actions';
import { Composer } from '../composer/Composer';
import { useOutbox } from '../drafts/store';
import { messagingErrorMessage } from '../errors';
import { withHistory } from '../messages/history';
import { useMessages, useOlderMessages } from '../messages/queries';
import type { Message } from '../messages/types';
import { mergeOutgoing } from '../outbox/model';
import { useOutboxActions } from '../outbox/outbox';
import { MessageRow } from './MessageRow';

const keyOf = ({ id }: Message) => id;

export function ConversationScreen() {
  const { id } = useLocalSearchParams<{ id: string }>();
  const goBack = useGoBack('/messages');
  const newest = useMessages(id);
  const older = useOlderMessages(id);
  const outbox = useOutbox(id);
  const { send } = useOutboxActions();
  const { mutate: markRead } = useMessagingActions().markRead;
  const isFocused = useIsFocused();
  const lastId = newest.data?.at(-1)?.id;

  useEffect(() => {
    if (lastId && isFocused) markRead(id);
  }, [id, lastId, isFocused, markRead]);

  const messages = mergeOutgoing(withHistory(older.items, newest.data ?? []), outbox);
  return (
    <Screen title="Rozmowa" onBack={goBack} layout="fixed" maxWidth={760}>
      {isWaiting(newest) && <Skeleton />}
      {newest.isLoadingError && (
        <ErrorState
          message={messagingErrorMessage(newest.error, 'Nie udało się otworzyć rozmowy.')}
          onRetry={() => void newest.refetch()}
        />
      )}
      <KeyboardSpace>
        <LongList
          data={messages}
          keyExtractor={keyOf}
          renderItem={({ item }) => <MessageRow message={item} />}
          onStartReached={() => void older.loadOlder()}
          maintainVisibleContentPosition={{ startRenderingFromBottom: true, autoscrollToBottomThreshold: 0.2 }}
        />
        <Composer
          key={id}
          conversationId={id}
          onSend={(body, drafts) => send({ conversationId: id, body, attachments: drafts })}
        />
      </KeyboardSpace>
    </Screen>
  );
}
