// Downloaded files stay on the device until the person leaves the school, so that they open at once the next time.

import { accessToken, apiUrl, authHeaders, refreshAccessToken } from '#/api/client';
import { toApiError } from '#/api/error-text';
import { traced } from '#/api/requests/trace';
import { currentStay, inStay } from '#/api/stay';
import { safeFileName } from '#/platform/files/file-name';
import { cache, type Path } from '#/platform/files/folders';
import { hasEnding } from '../mime';

export type RemoteFile = {
  /** The service's id, or any other that never changes for this file. */
  attachmentId: string;
  /** A path of the API, or an absolute address. */
  url: string;
  fileName: string;
};

const FOLDER = 'pelvan-attachments';

/** By path. Two downloads of the same file would overwrite each other. */
const running = new Map<string, Promise<string>>();

/** Offline, the file's real name is unknown: a name without an extension matches whatever is stored. */
async function find(path: Path): Promise<string | null> {
  const known = await cache.find(path);
  if (known || hasEnding(path.at(-1) ?? '')) return known;
  const folder = path.slice(0, -1);
  const [name] = await cache.files(folder);
  return name ? cache.find([...folder, name]) : null;
}

async function download(path: Path, url: string, signal: AbortSignal): Promise<string> {
  const known = await find(path);
  if (known) return known;
  const fetchWith = (token: string | null) => cache.download(path, { url, headers: authHeaders(token), signal });
  const { status } = await traced('GET', url, async () => {
    const token = accessToken();
    const reply = await fetchWith(token);
    const renewed = reply.status === 401 && (await refreshAccessToken(token));
    return renewed ? fetchWith(renewed) : reply;
  });
  const uri = status >= 200 && status < 300 ? await cache.find(path) : null;
  if (uri === null) throw toApiError(status, null);
  return uri;
}

/** Downloads a file unless it is here already, and returns its address on the device. */
export function downloadAttachment({ attachmentId, url, fileName }: RemoteFile): Promise<string> {
  const path = [FOLDER, safeFileName(attachmentId), safeFileName(fileName)];
  const name = path.join('/');
  const known = running.get(name);
  if (known) return known;
  const started = inStay(currentStay(), (signal) => download(path, apiUrl(url), signal)).finally(() =>
    running.delete(name),
  );
  running.set(name, started);
  return started;
}

/** Deletes every downloaded file. */
export const clearAttachmentCache = (): Promise<void> => cache.remove([FOLDER]);
