import { useQuery } from '@tanstack/react-query';
import { appClient, call, callList, idem } from '#/api/client';
import { type Reply } from '#/api/requests/http';
import type {
  Audience,
  Conversation,
  ConversationMember,
  CreateChannelInput,
  MessagingCandidates,
} from '../conversations/types';
import { membersKey } from '../keys';

type Named<Fields> = Fields & { displayName?: string | null };
type CandidatesReply = {
  people?: Named<{ userId: string }>[];
  courses?: { courseId: string; title?: string | null }[];
};

type SentMember = Named<{ userId: string; role: string }>;

const toMember = ({ userId, role, displayName = null }: SentMember): ConversationMember => ({
  userId,
  role,
  displayName,
});

const membersOf = async (reply: Promise<Reply>) => (await callList<SentMember>(reply)).map(toMember);

export const createChannel = ({ membershipRef, ...input }: CreateChannelInput, key?: string) =>
  call<Conversation>(
    appClient().POST('/conversations/groups', {
      params: { header: idem(key) },
      body: { ...input, ...(membershipRef && { courseId: membershipRef }) },
    }),
  );

export async function listCandidates(audience: Audience, courseId?: string): Promise<MessagingCandidates> {
  const query = { audience, courseId };
  const { people = [], courses = [] } = await call<CandidatesReply>(
    appClient().GET('/conversations/candidates', { params: { query } }),
  );
  return {
    people: people.map(({ userId, displayName = null }) => ({ userId, displayName })),
    courses: courses.map((course) => ({ courseId: course.courseId, title: course.title ?? null })),
  };
}

const MEMBERS = '/conversations/{conversationId}/members';

export const listMembers = (conversationId: string) =>
  membersOf(appClient().GET(MEMBERS, { params: { path: { conversationId } } }));

/** Gives all members after the change. */
export const addMembers = (conversationId: string, userIds: string[], key?: string) =>
  membersOf(appClient().POST(MEMBERS, { params: { path: { conversationId }, header: idem(key) }, body: { userIds } }));

export const removeMember = (conversationId: string, userId: string, key?: string) =>
  call<void>(
    appClient().DELETE(`${MEMBERS}/{userId}`, { params: { path: { conversationId, userId }, header: idem(key) } }),
  );

export const useMembers = (conversationId: string, enabled: boolean) =>
  useQuery({
    queryKey: membersKey(conversationId),
    queryFn: () => listMembers(conversationId),
    staleTime: 60_000,
    enabled: enabled && conversationId !== '',
  });

export const useCandidates = (audience: Audience, enabled: boolean, courseId?: string) =>
  useQuery({
    queryKey: ['messaging-candidates', audience, courseId ?? null],
    queryFn: () => listCandidates(audience, courseId),
    staleTime: 300_000,
    enabled,
  });
