import type { Audience, MembershipRule } from '../conversations/types';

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
