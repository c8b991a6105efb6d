import { appClient, call } from '#/api/client';
import type { AssistantSettings, NotificationPreferences, PreferencesChange } from './types';

export const fetchPreferences = () => call<NotificationPreferences>(appClient().GET('/notification-preferences'));

export const savePreferences = (change: PreferencesChange) =>
  call<NotificationPreferences>(appClient().PUT('/notification-preferences', { body: change }));

export const fetchAssistantSettings = () => call<AssistantSettings>(appClient().GET('/assistant/settings'));

export const saveAssistantSettings = (settings: AssistantSettings) =>
  call<AssistantSettings>(appClient().PUT('/assistant/settings', { body: settings }));
