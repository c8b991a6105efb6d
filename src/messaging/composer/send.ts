import { BODY_TOO_LONG } from '#/api/refusals';
import { canSend, planSend } from '../drafts/rules';
import { attachmentStore } from '../drafts/store';
import type { DraftAttachment } from '../drafts/types';
import { replaceEmoticons } from '../emoji/typing';
import type { Writing } from './writing';

/** The school refuses a longer text for good. */
const MAX_LENGTH = 4000;

/** Hands the message over and empties the composer, but for files that can't go. A second tap finds nothing to send. */
export function submit(
  conversationId: string,
  writing: Writing,
  onSend: (body: string, drafts: DraftAttachment[]) => void,
) {
  const drafts = attachmentStore.drafts(conversationId);
  const body = replaceEmoticons(writing.get().text).trim();
  if (!canSend(body, drafts)) return;
  if (body.length > MAX_LENGTH) return attachmentStore.setNotice(conversationId, { text: BODY_TOO_LONG });
  const { send, keep } = planSend(drafts);
  writing.clear();
  attachmentStore.setDrafts(conversationId, () => keep);
  attachmentStore.setNotice(conversationId, null);
  onSend(body, send);
}
