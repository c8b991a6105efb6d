import { hasFailed, isWaiting } from '#/api/read';
import { useGoBack } from '#/platform/window/go-back';
import { useCurrentUser } from '#/session/auth';
import { ErrorState, Screen, Section, Skeleton, Switch } from '#/ui';
import { ChannelGrid } from './ChannelGrid';
import { useAssistantSettings, useNotificationPreferences } from './queries';
import { QuietHoursForm } from './QuietHoursForm';
import { seesAssistantSummaries } from './rules';
import { SaveError } from './SaveError';
import { useRecordEdits } from './saving';
import type { AssistantSettings } from './types';

export function NotificationSettingsScreen() {
  const { roles } = useCurrentUser();
  const { query, saves } = useNotificationPreferences();
  const preferences = query.data;
  return (
    <Screen title="Powiadomienia" onBack={useGoBack('/profile')} onRefresh={query.refetch} maxWidth={720}>
      {isWaiting(query) && <Skeleton rows={5} />}
      {hasFailed(query) && (
        <ErrorState compact message="Nie udało się wczytać ustawień." onRetry={() => void query.refetch()} />
      )}
      {preferences && (
        <>
          <Section title="Kanały" first>
            <ChannelGrid preferences={preferences} failed={saves.failed?.categories} onChange={saves.save} />
          </Section>
          <Section title="Godziny ciszy">
            <QuietHoursForm preferences={preferences} isSaving={saves.isSaving} onChange={saves.save} />
            {saves.failed && !saves.failed.categories && <SaveError />}
          </Section>
          {seesAssistantSummaries(roles) && <AssistantSummaries />}
        </>
      )}
    </Screen>
  );
}

const NONE: AssistantSettings = { digestInApp: false, digestEmail: false };

function AssistantSummaries() {
  const { settings, saves } = useAssistantSettings();
  const edit = useRecordEdits(settings ?? NONE, saves.isSaving, saves.save);
  if (!settings) return null;
  return (
    <Section title="Podsumowania">
      <Switch
        label="Podsumowanie asystenta w aplikacji"
        value={settings.digestInApp}
        onChange={(digestInApp) => edit({ digestInApp })}
      />
      <Switch
        label="Podsumowanie asystenta e-mailem"
        value={settings.digestEmail}
        onChange={(digestEmail) => edit({ digestEmail })}
      />
      {saves.failed && <SaveError />}
    </Section>
  );
}
