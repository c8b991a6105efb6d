import { useIsFocused, useLocalSearchParams, useRouter } from 'expo-router';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { hasFailed } from '#/api/read';
import { messagingErrorMessage } from '#/api/refusals';
import { useGoBack } from '#/platform/window/go-back';
import { useAuth } from '#/session/auth';
import { useUserDirectory } from '#/session/people/directory';
import { Button, ErrorState, Later } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import { MembersSheet } from '../channels/MembersSheet';
import { isGone, useConversation } from '../conversations/queries';
import { conversationTitle, counterpartOf, participantName, typeOf } from '../conversations/rules';
import { useWatched } from '../outbox/refusals';
import { ConversationMenuSheet } from './ConversationMenuSheet';
import { Thread } from './Thread';
import { ThreadHeader } from './ThreadHeader';
import { UnsentWords } from './UnsentWords';

export function ConversationScreen() {
  const { id } = useLocalSearchParams<{ id: string }>();
  return <OneConversation key={id} id={id} />;
}

function OneConversation({ id }: { id: string }) {
  const { c } = useTheme();
  const router = useRouter();
  const insets = useSafeAreaInsets();
  const goBack = useGoBack('/messages');
  const isFocused = useIsFocused();
  const { user } = useAuth();
  const [sheet, setSheet] = useState<'menu' | 'members' | null>(null);
  const query = useConversation(id);
  const conversation = query.data;
  const other = conversation && counterpartOf(conversation, user?.uid);
  const { name } = useUserDirectory([conversation && !participantName(conversation, other) ? other : null]);
  const title = conversation && conversationTitle(conversation, user?.uid, name);
  const isLost = hasFailed(query) || isGone(query.error);
  // The words that could not be sent stand here as well.
  useWatched(id, isFocused && isLost);

  return (
    <View
      style={[
        styles.screen,
        {
          backgroundColor: c.bg,
          paddingTop: insets.top,
          paddingRight: insets.right,
          paddingLeft: insets.left,
        },
      ]}
    >
      <ThreadHeader
        conversation={conversation}
        title={title ?? (isLost ? 'Rozmowa' : '')}
        onBack={goBack}
        onMenu={() => setSheet('menu')}
      />
      {isLost ? (
        <ScrollView contentContainerStyle={styles.lost}>
          <ErrorState
            message={messagingErrorMessage(query.error, 'Nie udało się otworzyć rozmowy.')}
            onRetry={() => void query.refetch()}
          />
          <Button icon="chevronLeft" label="Wróć do listy" onPress={() => router.dismissTo('/messages')} />
          {isGone(query.error) && <UnsentWords conversationId={id} withMessages />}
        </ScrollView>
      ) : (
        <Thread
          conversationId={id}
          isOpen={isFocused}
          conversation={conversation}
          counterpartName={conversation && typeOf(conversation) === 'DIRECT' ? title : undefined}
          onOpenConversation={
            user?.isStaff
              ? (channelId) => router.navigate({ pathname: '/messages/[id]', params: { id: channelId } })
              : undefined
          }
        />
      )}
      {conversation && title && (
        <Later wanted={sheet !== null}>
          <ConversationMenuSheet
            conversation={conversation}
            title={title}
            open={sheet === 'menu'}
            onClose={() => setSheet(null)}
            onMembers={() => setSheet('members')}
          />
          <MembersSheet conversation={conversation} open={sheet === 'members'} onClose={() => setSheet(null)} />
        </Later>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  lost: { gap: space.md, padding: space.lg },
});
