import { apiUrl, authHeaders } from '#/api/client';
import { fillPath } from '#/api/requests/http';
import type { OpenableFile } from '#/files/open/open';

export const reportFileUrl = (reportId: string, attachmentId: string) =>
  apiUrl(fillPath('/daily-reports/{reportId}/attachments/{attachmentId}', { reportId, attachmentId }));

/** A report names its files by their ids alone. The place counts from 0. */
export const openableReportFile = (
  reportId: string,
  attachmentId: string,
  place: number,
  isVoice: boolean,
): OpenableFile => ({
  attachmentId,
  url: reportFileUrl(reportId, attachmentId),
  ...(isVoice
    ? { fileName: `nagranie-${place + 1}.m4a`, mimeType: 'audio/mp4' }
    : { fileName: `zdjecie-${place + 1}.jpg`, mimeType: 'image/jpeg' }),
});

/** Whether the service calls the file a recording. */
export async function isRecording(url: string): Promise<boolean> {
  const { ok, status, headers } = await fetch(url, { method: 'HEAD', headers: authHeaders() });
  if (!ok) throw new Error(`HTTP ${status}`);
  return headers.get('Content-Type')?.startsWith('audio/') ?? false;
}
