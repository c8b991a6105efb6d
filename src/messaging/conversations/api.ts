import { appClient, call } from '../../api/client';

export type Conversation = { id: string };

/** The conversation with one person, made now if there was none. */
export const openConversation = (counterpartId: string) =>
  call<Conversation>(appClient().POST('/conversations', { body: { counterpartId } }));
