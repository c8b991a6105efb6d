import { attachmentStore } from '../drafts/store';

/** What a question says before a person leaves a school with messages that are still to go out. */
export const unsentWarning = (): string | undefined =>
  attachmentStore.allOutbox().some(({ serverId }) => !serverId)
    ? 'Wiadomości, które jeszcze się nie wysłały, zostaną usunięte z tego telefonu.'
    : undefined;
