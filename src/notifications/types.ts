/** Fields that this version doesn't know stay in it. */
export type NotificationItem = {
  id: string;
  /** The same words as the types of pushes. */
  type: string;
  subject: string;
  body: string;
  data: Record<string, string>;
  createdAt: string;
  readAt?: string | null;
};

export type UnreadNotificationsCount = { count: number };

/** What travels with a push: where it leads and which school it belongs to. */
export type PushData = Record<string, unknown>;
