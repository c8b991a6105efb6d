import { BODY_TOO_LONG } from '#/api/refusals';
import { canSend, planSend } from '../drafts/rules';
import { attachmentStore, type DraftAttachment } from '../drafts/store';
import { bodyOf, isTooLong, type Writing } from './writing';

/** Hands the message over and empties the composer, but for files that can't go. A second tap finds nothing to send. */
export function submit(
  conversationId: string,
  writing: Writing,
  onSend: (body: string, drafts: DraftAttachment[]) => void,
) {
  const drafts = attachmentStore.drafts(conversationId);
  const body = bodyOf(writing.get().text);
  if (!canSend(body, drafts)) return;
  if (isTooLong(body)) return attachmentStore.setNotice(conversationId, { text: BODY_TOO_LONG });
  const { send, keep } = planSend(drafts);
  writing.clear();
  attachmentStore.setDrafts(conversationId, () => keep);
  attachmentStore.setNotice(conversationId, null);
  onSend(body, send);
}
