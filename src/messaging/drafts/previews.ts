// The files on this device behind what the person has sent, so that one's own picture isn't downloaded.

import { attachmentStore } from './store';

const previews = new Map<string, string>();
attachmentStore.onReset(() => previews.clear());

export const rememberLocalPreview = (attachmentId: string, uri: string) => void previews.set(attachmentId, uri);
export const forgetLocalPreview = (attachmentId: string) => void previews.delete(attachmentId);
export const localPreviewOf = (attachmentId: string) => previews.get(attachmentId);
