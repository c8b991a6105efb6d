import { isFileBusy, type QueuedFile } from '../queue/queue';
import { formatDuration } from '../record/duration';
import { formatBytes } from '../size';
import { totalsOf, type StudentFileKind } from './policy';

/** One file of a form. */
export type StudentFileItem = QueuedFile & {
  kind: StudentFileKind;
  /** Once it was sent: what the form hands in. */
  attachmentId?: string;
  /** Of a voice recording. */
  durationSec?: number;
};

/** What a form reads before it sends. */
type StudentFileSummary = {
  count: number;
  busy: boolean;
  failed: boolean;
  /** Nothing is on its way, and nothing failed. */
  ready: boolean;
  attachmentIds: string[];
  totalBytes: number;
};

/** `more` is still to come. */
export function summarizeFiles(items: readonly StudentFileItem[], more = false): StudentFileSummary {
  const busy = more || items.some(isFileBusy);
  const failed = items.some(({ status }) => status === 'error');
  const attachmentIds = items.flatMap(({ status, attachmentId }) =>
    status === 'done' && attachmentId ? [attachmentId] : [],
  );
  return { ...totalsOf(items), busy, failed, ready: !busy && !failed, attachmentIds };
}

export const percentOf = ({ progress }: Pick<QueuedFile, 'progress'>): number => Math.round(progress * 100);

/** The line below a file's name. */
export function fileMeta(item: StudentFileItem): string {
  const { status, failure, kind, durationSec = 0, size } = item;
  if (status === 'error') return failure?.message ?? 'Nie udało się wysłać.';
  if (status === 'preparing') return 'Przygotowuję…';
  if (status === 'uploading') return `Wysyłam ${percentOf(item)}%`;
  const length = kind === 'AUDIO' && durationSec > 0 ? `${formatDuration(durationSec)} · ` : '';
  return length + formatBytes(size);
}
