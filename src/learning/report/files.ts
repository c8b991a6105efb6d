// The photos and recordings of a report: where they are, and which is which.

import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { apiUrl, authHeaders } from '#/api/client';
import { fillPath } from '#/api/requests/http';
import type { OpenableFile } from '#/files/open/open';
import { REPORT_KEY } from './queries';

export const reportFileUrl = (reportId: string, attachmentId: string) =>
  apiUrl(fillPath('/daily-reports/{reportId}/attachments/{attachmentId}', { reportId, attachmentId }));

/** A report names its files by their ids alone. */
export const openableReportFile = (
  reportId: string,
  attachmentId: string,
  index: number,
  isVoice: boolean,
): OpenableFile => ({
  attachmentId,
  url: reportFileUrl(reportId, attachmentId),
  ...(isVoice
    ? { fileName: `nagranie-${index + 1}.m4a`, mimeType: 'audio/mp4' }
    : { fileName: `zdjecie-${index + 1}.jpg`, mimeType: 'image/jpeg' }),
});

/** Whether the service calls the file a recording. One that refuses to say so alone is asked for the file. */
async function isRecording(url: string): Promise<boolean> {
  const head = await fetch(url, { method: 'HEAD', headers: authHeaders() });
  const { ok, status, headers } = head.ok ? head : await fetch(url, { headers: authHeaders() });
  if (!ok) throw new Error(`HTTP ${status}`);
  return headers.get('Content-Type')?.startsWith('audio/') ?? false;
}

/**
 * What a file of a report is, which the report doesn't say. One that can't be drawn may be a recording, or a photo that
 * a bad connection has cut short: then the service is asked. Its reply comes once the connection is back, and with it
 * the picture, under its new `version`, is tried again.
 */
export function useReportFileKind(url: string) {
  const [hasFailed, setFailed] = useState(false);
  const { data, dataUpdatedAt: version } = useQuery({
    queryKey: [...REPORT_KEY, 'recording', url],
    queryFn: () => isRecording(url),
    staleTime: Infinity,
    enabled: hasFailed,
  });
  return { isVoice: data === true, version, onFailed: () => setFailed(true) };
}
