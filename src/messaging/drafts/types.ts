import type { QueuedFile } from '#/files/upload';
import type { OutgoingAttachment } from '../outbox/types';

/** A file in the composer. It goes up while the person is still writing. */
export type DraftAttachment = OutgoingAttachment &
  QueuedFile & {
    /** Of a picture that was made smaller. */
    originalSize?: number;
  };
