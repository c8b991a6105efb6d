import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { REPORT_KEY } from '../queries';
import { isRecording } from './addresses';

/**
 * What a file of a report is, which the report doesn't say. One that can't be drawn may be a recording, or a photo that
 * a bad connection has cut short: then the service is asked. Its answer comes once the connection is back, and with it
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
