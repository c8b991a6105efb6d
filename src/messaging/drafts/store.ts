/** Drafts, unsent messages and composer notices of every conversation. None are kept yet. */
export const attachmentStore = { reset() {} };
