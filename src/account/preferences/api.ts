import { appClient, call } from '#/api/client';
import type { AssistantSettings, NotificationPreferences, PreferencesChange } from './types';

type SentPreferences = Partial<NotificationPreferences>;

/** As they show: whoever switches them on without choosing hours gets these. */
const NO_QUIET_HOURS = { enabled: false, from: '22:00', to: '07:00' };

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

/** A null that the service had sent was read as missing, and goes back as null. */
const asSent = (settings: AssistantSettings): unknown =>
  JSON.parse(JSON.stringify(settings, (_, value: unknown) => value ?? null));

export const saveAssistantSettings = (settings: AssistantSettings) =>
  call<AssistantSettings>(appClient().PUT('/assistant/settings', { body: asSent(settings) }));
