export type ConversationType =
  /** One teacher and one student. */
  | 'DIRECT'
  /** A channel in which every member writes. */
  | 'GROUP'
  /** A channel in which only its senders write. */
  | 'BROADCAST'
  /** The school's own, which nobody answers. */
  | 'ANNOUNCEMENTS';

export type Audience = 'STUDENTS' | 'STAFF';

export type MembershipRule = 'COURSE' | 'MANUAL' | 'MY_STUDENTS' | 'ALL_STUDENTS' | 'ALL_STAFF';

type ConversationParticipant = { userId: string; displayName: string | null; role: string };

export type Conversation = {
  id: string;
  /** DIRECT when absent. */
  type?: ConversationType;
  /** Direct conversations have none. */
  title?: string | null;
  participants?: ConversationParticipant[];
  /** The two people of a direct conversation. */
  instructorId?: string | null;
  studentId?: string | null;
  memberCount?: number | null;
  /** Whom a channel is for. */
  audience?: Audience;
  myRole?: 'SENDER' | 'MEMBER';
  /** MANUAL when absent. */
  membershipRule?: MembershipRule;
  archivedAt?: string | null;
  muted?: boolean;
  unreadCount: number;
  lastMessageAt?: string | null;
  lastMessagePreview?: string | null;
  lastMessageSenderId?: string | null;
  createdAt: string;
  pinnedCount?: number;
  /** Absent means yes. */
  canPost?: boolean;
  createdBy?: string;
};

/** Someone with whom a direct conversation can be opened. */
export type Counterpart = { userId: string };

/** "SENDER" writes in a channel; anything else reads. */
export type ConversationMember = { userId: string; role: string; displayName: string | null };

/** Whom a new channel, or new members, can be chosen from. */
export type MessagingCandidates = {
  people: { userId: string; displayName: string | null }[];
  courses: { courseId: string; title: string | null }[];
};

export type CreateChannelInput = {
  title: string;
  audience: Audience;
  /** Only its senders write. */
  broadcast: boolean;
  membershipRule: MembershipRule;
  /** The course whose students are its members. */
  membershipRef?: string | null;
  memberIds?: string[];
  senderIds?: string[];
};
