import type { OpenableFile } from '#/files/open/open';
import type { MessageAttachment } from '../messages/types';
import { attachmentUrl } from './api';

export const openableAttachment = (
  conversationId: string,
  { id, fileName, contentType }: MessageAttachment,
): OpenableFile => ({
  attachmentId: id,
  url: attachmentUrl(conversationId, id),
  fileName,
  mimeType: contentType,
});
