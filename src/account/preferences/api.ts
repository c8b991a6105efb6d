import { appClient, call } from '#/api/client';
import type { AssistantSettings, NotificationPreferences, PreferencesChange } from './types';

type SentPreferences = Partial<NotificationPreferences>;

const NO_QUIET_HOURS = { enabled: false, from: '', to: '' };

const toPreferences = ({
  categories = {},
  quietHours = NO_QUIET_HOURS,
  timeZone = '',
}: SentPreferences): NotificationPreferences => ({ categories, quietHours, timeZone });

export const fetchPreferences = async () =>
  toPreferences(await call<SentPreferences>(appClient().GET('/notification-preferences')));

export const savePreferences = async (change: PreferencesChange) =>
  toPreferences(await call<SentPreferences>(appClient().PUT('/notification-preferences', { body: change })));

export const fetchAssistantSettings = () => call<AssistantSettings>(appClient().GET('/assistant/settings'));

export const saveAssistantSettings = (settings: AssistantSettings) =>
  call<AssistantSettings>(appClient().PUT('/assistant/settings', { body: settings }));
