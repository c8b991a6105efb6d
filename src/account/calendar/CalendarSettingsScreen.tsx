import { View } from 'react-native';
import { hasFailed, isWaiting } from '#/api/read';
import { useGoBack } from '#/platform/window/go-back';
import { Button, Card, ErrorState, ErrorText, Screen, Skeleton } from '#/ui';
import { space } from '#/ui/theme';
import { FeedLink } from './FeedLink';
import { useCalendarFeed } from './queries';

export function CalendarSettingsScreen() {
  const { query, busy, error, create, rotate, revoke } = useCalendarFeed();
  const feed = query.data;
  return (
    <Screen
      title="Kalendarz"
      subtitle="Lekcje w innych aplikacjach kalendarza"
      onBack={useGoBack('/profile')}
      onRefresh={query.refetch}
      maxWidth={720}
    >
      <Card kind="panel">
        <View style={{ gap: space.md }}>
          {isWaiting(query) && <Skeleton rows={2} />}
          {hasFailed(query) && (
            <ErrorState compact message="Nie udało się wczytać linku." onRetry={() => void query.refetch()} />
          )}
          {feed?.active && feed.url ? (
            <FeedLink url={feed.url} lastAccessedAt={feed.lastAccessedAt} busy={busy} rotate={rotate} revoke={revoke} />
          ) : (
            feed && <Button block variant="primary" label="Utwórz link" loading={busy !== null} onPress={create} />
          )}
          <ErrorText live>{error}</ErrorText>
        </View>
      </Card>
    </Screen>
  );
}
