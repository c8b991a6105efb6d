// Prepares, checks and uploads the files of a form or a message, each as soon as it is added.

import type { Store } from '#/api/store';
import type { UploadRequest } from '#/api/upload';
import { sizeOf } from '#/platform/files/local-files';
import { FILE_GONE, hasReply, type UploadFailure } from './failures';
import type { PickedFile } from './picked-file';
import { prepareImage } from './prepare-image';
import { uploadWith, type QueuedFile } from './upload';

export type UploadOptions = Required<Pick<UploadRequest, 'onProgress' | 'signal' | 'idempotencyKey'>>;

type Plan<File extends QueuedFile, Reply, Refusal> = {
  /** Where the files are kept. The queue only changes files that are still in this list. */
  files: Pick<Store<readonly File[]>, 'get' | 'set'>;
  /** Why a prepared file can't be accepted next to the others, if so. */
  check: (prepared: PickedFile, others: readonly File[]) => Refusal | null;
  /** Further fields that change once a file is prepared. */
  prepared?: (prepared: PickedFile, picked: PickedFile) => Partial<File>;
  send: (file: File, options: UploadOptions) => Promise<Reply>;
  sent: (reply: Reply, file: File) => Partial<File>;
  failed: (failure: unknown, file: File) => UploadFailure;
};

export function createUploadQueue<File extends QueuedFile, Reply, Refusal>(plan: Plan<File, Reply, Refusal>) {
  const { files } = plan;
  const running = new Map<string, AbortController>();

  const find = (localId: string) => files.get().find((file) => file.localId === localId);
  const drop = (localId: string) => files.set((all) => all.filter((file) => file.localId !== localId));
  const patch = (localId: string, changes: Partial<File>) => {
    if (!find(localId)) return;
    files.set((all) => all.map((file) => (file.localId === localId ? { ...file, ...changes } : file)));
  };

  const cancel = (localId: string) => {
    running.get(localId)?.abort();
    running.delete(localId);
  };

  async function upload(localId: string): Promise<void> {
    const file = find(localId);
    if (!file) return;
    cancel(localId);
    const attempt = new AbortController();
    running.set(localId, attempt);
    // A cancelled upload must not change anything any more.
    const tell = (changes: Partial<QueuedFile>) => {
      if (!attempt.signal.aborted) patch(localId, changes as Partial<File>);
    };

    tell({ status: 'uploading', progress: 0, failure: undefined });
    const { signal } = attempt;
    try {
      const reply = await uploadWith(
        (onProgress) => plan.send(file, { onProgress, signal, idempotencyKey: file.uploadKey }),
        (progress) => tell({ progress }),
      );
      if (signal.aborted) return;
      tell({ ...plan.sent(reply, file), status: 'done', progress: 1 });
    } catch (failure) {
      const isHere = hasReply(failure) || (await sizeOf(file.uri)) > 0;
      tell({ status: 'error', failure: isHere ? plan.failed(failure, file) : FILE_GONE });
    } finally {
      if (running.get(localId) === attempt) running.delete(localId);
    }
  }

  /** Prepares and checks a file that was just added, then starts its upload. A refused file leaves the list. */
  async function take(picked: PickedFile): Promise<Refusal | null> {
    const { localId } = picked;
    const prepared = await prepareImage(picked).catch(() => picked);
    if (!find(localId)) return null;
    const others = files.get().filter((file) => file.localId !== localId);
    const refusal = plan.check(prepared, others);
    if (refusal) {
      drop(localId);
      return refusal;
    }
    const { uri, name, mimeType, size } = prepared;
    patch(localId, { uri, name, mimeType, size, ...plan.prepared?.(prepared, picked) } as Partial<File>);
    void upload(localId);
    return null;
  }

  const retry = async (localId: string) => {
    if (find(localId)?.status === 'error') await upload(localId);
  };

  const remove = (localId: string) => {
    cancel(localId);
    drop(localId);
  };

  const cancelAll = () => [...running.keys()].forEach(cancel);

  return { take, upload, retry, remove, cancelAll };
}
