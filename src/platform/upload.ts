// Sending a file from the device, with progress.

import { Directory, File, Paths, UploadType } from 'expo-file-system';
import { addressIn, STAGED_FILES } from './files/file-name';
import { uuid } from './uuid';

export type LocalFile = { uri: string; name: string; mimeType: string };

export type FileUpload = {
  url: string;
  method: 'POST' | 'PUT' | 'PATCH';
  headers: Record<string, string>;
  fieldName: string;
  parameters?: Record<string, string>;
  onProgress?: (sentBytes: number, totalBytes: number) => void;
  signal?: AbortSignal;
};

export type StagedFile = LocalFile & { discard: () => void };

/** The service is told a file's name on the device, so one that has another name there is sent from a copy. */
export async function stageForUpload(file: LocalFile): Promise<StagedFile> {
  const source = new File(file.uri);
  if (!file.uri.startsWith('file:') || source.name === file.name) return { ...file, discard: () => {} };
  const folder = new Directory(Paths.cache, STAGED_FILES, uuid());
  const discard = () => {
    try {
      folder.delete();
    } catch {
      // The system empties the cache when it needs the room.
    }
  };
  try {
    folder.create({ intermediates: true, idempotent: true });
    const copy = new File(addressIn(folder.uri, [file.name]));
    await source.copy(copy);
    return { ...file, uri: copy.uri, discard };
  } catch (failure) {
    discard();
    throw failure;
  }
}

/** Gives the reply, whatever its status. Without a reply, or when the signal ends it, it fails. */
export async function sendFile(file: StagedFile, upload: FileUpload): Promise<{ status: number; body: string }> {
  const { url, method, onProgress, ...options } = upload;
  const source = new File(file.uri);
  const task = source.createUploadTask(url, {
    ...options,
    httpMethod: method,
    uploadType: UploadType.MULTIPART,
    mimeType: file.mimeType,
    sessionType: 'foreground',
    onProgress: onProgress && (({ bytesSent, totalBytes }) => onProgress(bytesSent, totalBytes)),
  });
  try {
    return await task.uploadAsync();
  } catch (failure) {
    if (upload.signal?.aborted || !source.exists) throw failure;
    // The package's error doesn't say that no reply came. A browser's does, by its type.
    throw new TypeError(`Network request failed: ${String(failure)}`, { cause: failure });
  } finally {
    task.release();
  }
}
