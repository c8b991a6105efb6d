import { useQuery } from '@tanstack/react-query';
import { appClient, call } from '#/api/client';
import { withDefaults } from '#/api/requests/http';
import { useCurrentUser } from '#/session/auth';
import { useSaves } from './saving';
import type { AssistantSettings, CategoryPreference, NotificationPreferences, PreferencesChange } from './types';

type SentPreferences = Partial<Omit<NotificationPreferences, 'categories'>> & {
  categories?: Record<string, CategoryPreference | undefined>;
};

/** As they show: whoever switches them on without choosing hours gets these. */
const NO_QUIET_HOURS = { enabled: false, from: '22:00', to: '07:00' };

const NO_CHANNEL: CategoryPreference = { inApp: false, push: false, email: false, digest: false };

const toPreferences = ({
  categories = {},
  quietHours = NO_QUIET_HOURS,
  timeZone = '',
}: SentPreferences): NotificationPreferences => ({
  categories: Object.fromEntries(Object.entries(categories).map(([name, channels = NO_CHANNEL]) => [name, channels])),
  quietHours: withDefaults(quietHours, NO_QUIET_HOURS),
  timeZone,
});

export const fetchPreferences = async () =>
  toPreferences(await call<SentPreferences>(appClient().GET('/notification-preferences')));

export const savePreferences = async (change: PreferencesChange) =>
  toPreferences(await call<SentPreferences>(appClient().PUT('/notification-preferences', { body: change })));

export const fetchAssistantSettings = () => call<AssistantSettings>(appClient().GET('/assistant/settings'));

/** A null that the service had sent was read as missing, and goes back as null. */
const asSent = (settings: AssistantSettings): unknown =>
  JSON.parse(JSON.stringify(settings, (_, value: unknown) => value ?? null));

export const saveAssistantSettings = (settings: AssistantSettings) =>
  call<AssistantSettings>(appClient().PUT('/assistant/settings', { body: asSent(settings) }));

export function useNotificationPreferences() {
  const queryKey = ['notification-preferences', useCurrentUser().uid];
  return {
    query: useQuery({ queryKey, queryFn: fetchPreferences }),
    saves: useSaves(queryKey, savePreferences),
  };
}

export function useAssistantSettings() {
  const queryKey = ['assistant-settings', useCurrentUser().uid];
  return {
    settings: useQuery({ queryKey, queryFn: fetchAssistantSettings, retry: false }).data,
    saves: useSaves(queryKey, saveAssistantSettings),
  };
}
