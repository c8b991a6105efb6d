import { useState } from 'react';
import { hasFailed, isWaiting } from '#/api/read';
import { useNow } from '#/platform/clock';
import { useGoBack } from '#/platform/window/go-back';
import { DecisionsSheet, type DecisionsTab } from '#/scheduling/decisions/DecisionsSheet';
import { useAuth } from '#/session/auth';
import { Button, LongList, QueryState, Screen, Text } from '#/ui';
import { startOfDay } from '#/ui/dates';
import { space } from '#/ui/theme';
import { NotificationRow } from './NotificationRow';
import { useOpenScreen } from './open';
import { useMarkingRead, useNotifications } from './queries';
import { rowsByDay, type Action } from './rows';
import type { NotificationItem } from './types';

export function NotificationsScreen() {
  const openScreen = useOpenScreen();
  const isStaff = useAuth().user?.isStaff ?? false;
  const [decisions, setDecisions] = useState<DecisionsTab | null>(null);
  const list = useNotifications();
  const today = startOfDay(useNow()).getTime();
  const marking = useMarkingRead();
  const items = list.data ?? [];

  const press = (item: NotificationItem, action: Action | null) => {
    if (!item.readAt) marking.one.mutate(item.id);
    if (!action) return;
    if ('decisions' in action) setDecisions(action.decisions);
    else void openScreen(action.href);
  };

  return (
    <Screen
      title="Powiadomienia"
      layout="fixed"
      maxWidth={760}
      onBack={useGoBack('/')}
      action={
        items.some(({ readAt }) => !readAt) && (
          <Button
            size="sm"
            variant="ghost"
            label="Oznacz wszystkie"
            loading={marking.all.isPending}
            onPress={() => marking.all.mutate()}
          />
        )
      }
    >
      {items.length > 0 ? (
        <LongList
          data={rowsByDay(items, today)}
          keyExtractor={(row) => ('day' in row ? row.day : row.item.id)}
          getItemType={(row) => ('day' in row ? 'day' : 'item')}
          onRefresh={list.refetch}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={{ paddingBottom: space.xxl }}
          renderItem={({ item: row }) =>
            'day' in row ? (
              <Text variant="label" upper tone="muted2" role="heading" aria-level={2} style={{ paddingTop: space.lg }}>
                {row.day}
              </Text>
            ) : (
              <NotificationRow {...row} isStaff={isStaff} onPress={press} />
            )
          }
        />
      ) : (
        <QueryState
          isLoading={isWaiting(list)}
          error={hasFailed(list) && (list.error ?? true)}
          isEmpty
          emptyMessage="Brak powiadomień"
          onRetry={() => void list.refetch()}
        />
      )}
      <DecisionsSheet open={decisions !== null} tab={decisions ?? undefined} onClose={() => setDecisions(null)} />
    </Screen>
  );
}
