export type Channel = 'inApp' | 'push' | 'email' | 'digest';

export type CategoryPreference = Record<Channel, boolean> & {
  /** False where the school doesn't offer the channel. */
  available?: Partial<Record<Channel, boolean>>;
};

type QuietHours = {
  enabled: boolean;
  /** 22:00 */
  from: string;
  to: string;
};

export type NotificationPreferences = {
  categories: Record<string, CategoryPreference>;
  quietHours: QuietHours;
  /** An IANA name. */
  timeZone: string;
};

export type PreferencesChange = {
  categories?: Record<string, Partial<Record<Channel, boolean>>>;
  quietHours?: QuietHours;
  timeZone?: string;
};

/** The service keeps more settings of its assistant; they go back to it as they came. */
export type AssistantSettings = { digestInApp: boolean; digestEmail: boolean } & Record<string, unknown>;
