import { safeFileName } from '#/platform/files/file-name';
import { sendFile, stageForUpload, type FileUpload, type LocalFile, type StagedFile } from '#/platform/upload';
import { accessToken, apiUrl, authHeaders, idem, newIdempotencyKey, refreshAccessToken } from './client';
import { toApiError } from './error-text';
import { parseBody } from './problems';
import { traced } from './requests/trace';
import { currentStay, inStay } from './stay';

export type UploadProgress = {
  loaded: number;
  /** 0 when the platform does not know it. */
  total: number;
  /** From 0 to 1. */
  fraction: number;
};

export type UploadRequest = {
  /** A path of the API, or an absolute address. */
  path: string;
  /** With the name that the person sees. */
  file: LocalFile;
  fieldName?: string;
  parameters?: Record<string, string>;
  method?: FileUpload['method'];
  onProgress?: (progress: UploadProgress) => void;
  signal?: AbortSignal;
  idempotencyKey?: string;
};

const progressOf = (loaded: number, total: number): UploadProgress => ({
  loaded,
  total,
  fraction: total > 0 ? Math.min(1, loaded / total) : 0,
});

/**
 * Sends one file and gives the body of the reply. A big file on a slow connection takes its time: only the caller's
 * signal ends an upload, or that the person leaves.
 */
export const uploadFile = (request: UploadRequest): Promise<unknown> =>
  inStay(currentStay(), (signal) => upload({ ...request, signal }), request.signal);

async function upload(request: UploadRequest): Promise<unknown> {
  const { path, file, fieldName = 'file', parameters, method = 'POST', onProgress, signal } = request;
  const { idempotencyKey = newIdempotencyKey() } = request;
  const url = apiUrl(path);

  const sendWith = (staged: StagedFile, token: string | null) =>
    sendFile(staged, {
      url,
      method,
      headers: { Accept: 'application/json', ...idem(idempotencyKey), ...authHeaders(token) },
      fieldName,
      parameters,
      onProgress: onProgress && ((loaded, total) => onProgress(progressOf(loaded, total))),
      signal,
    });
  const send = async (staged: StagedFile) => {
    const token = accessToken();
    const reply = await sendWith(staged, token);
    const renewed = reply.status === 401 && (await refreshAccessToken(token));
    return renewed ? sendWith(staged, renewed) : reply;
  };

  const reply = await traced(method, url, async () => {
    const staged = await stageForUpload({ ...file, name: safeFileName(file.name) });
    return send(staged).finally(staged.discard);
  });
  const body = parseBody(reply.body);
  if (reply.status < 200 || reply.status > 299) throw toApiError(reply.status, body);
  return body;
}
