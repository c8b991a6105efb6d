// A channel that is still being put together.

import type { CreateChannelInput } from '#/messaging/conversations/types';

export const TITLE_MAX = 120;

export type AudienceChoice = 'COURSE' | 'MANUAL' | 'MY_STUDENTS' | 'ALL_STUDENTS' | 'STAFF';

/** What was filled in for each choice is kept, so that one can switch back and forth. */
export type ChannelDraft = {
  title: string;
  choice: AudienceChoice;
  courseId: string | null;
  /** Students picked by hand. */
  memberIds: string[];
  /** A staff channel in which only its senders write. */
  staffBroadcast: boolean;
  staffRule: 'ALL_STAFF' | 'MANUAL';
  staffIds: string[];
  /** Who writes in a staff channel beside its creator. */
  senderIds: string[];
};

export const emptyDraft = (): ChannelDraft => ({
  title: '',
  choice: 'COURSE',
  courseId: null,
  memberIds: [],
  staffBroadcast: false,
  staffRule: 'ALL_STAFF',
  staffIds: [],
  senderIds: [],
});

export const audienceChoices = (isAdmin: boolean): AudienceChoice[] => [
  'COURSE',
  'MANUAL',
  'MY_STUDENTS',
  ...(isAdmin ? (['ALL_STUDENTS', 'STAFF'] as const) : []),
];

/** More than a tapped choice. */
export const hasPeople = ({ memberIds, staffIds, senderIds }: ChannelDraft) =>
  memberIds.length + staffIds.length + senderIds.length > 0;

/** Some may have been chosen before the channel was for fewer people: whoever isn't in it can't write in it. */
export const sendersOf = ({ staffRule, staffIds, senderIds }: ChannelDraft) =>
  staffRule === 'MANUAL' ? senderIds.filter((id) => staffIds.includes(id)) : senderIds;

/** Counted as people do: an emoji is one character. */
export const titleLength = (title: string) => Array.from(title.trim()).length;

/** What is still missing, as a sentence. */
export function draftProblem({ title, choice, courseId, memberIds, staffRule, staffIds }: ChannelDraft): string | null {
  const length = titleLength(title);
  if (length === 0) return 'Podaj nazwę kanału.';
  if (length > TITLE_MAX) return `Nazwa może mieć maksymalnie ${TITLE_MAX} znaków.`;
  if (choice === 'COURSE' && !courseId) return 'Wybierz kurs.';
  if (choice === 'MANUAL' && memberIds.length === 0) return 'Wybierz co najmniej jednego kursanta.';
  if (choice === 'STAFF' && staffRule === 'MANUAL' && staffIds.length === 0)
    return 'Wybierz co najmniej jedną osobę z kadry.';
  return null;
}

export function toCreateChannelInput(draft: ChannelDraft): CreateChannelInput {
  const title = draft.title.trim();
  if (draft.choice === 'STAFF') {
    const { staffBroadcast: broadcast, staffRule: membershipRule, staffIds } = draft;
    const senderIds = sendersOf(draft);
    return {
      title,
      audience: 'STAFF',
      broadcast,
      membershipRule,
      ...(membershipRule === 'MANUAL' && { memberIds: staffIds }),
      ...(broadcast && senderIds.length > 0 && { senderIds }),
    };
  }
  return {
    title,
    audience: 'STUDENTS',
    broadcast: true,
    membershipRule: draft.choice,
    ...(draft.choice === 'COURSE' && { membershipRef: draft.courseId }),
    ...(draft.choice === 'MANUAL' && { memberIds: draft.memberIds }),
  };
}
