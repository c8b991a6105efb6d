import type { MessageFrame } from './realtime-frames';

const REMEMBERED_EVENTS = 200;

/** Tells of each event whether it is news: neither a repeat, nor older than what is known of its object. */
export function createEventFilter(): (frame: MessageFrame) => boolean {
  const seen = new Set<string>();
  const versions = new Map<string, number>();

  const isRepeated = ({ channel, type, event_id: id }: MessageFrame) => {
    if (!id) return false;
    const key = `${channel}|${type}|${id}`;
    if (seen.has(key)) return true;
    seen.add(key);
    const [oldest] = seen;
    if (seen.size > REMEMBERED_EVENTS && oldest) seen.delete(oldest);
    return false;
  };

  const isOutdated = ({ channel, aggregate_id: id, aggregate_version: version }: MessageFrame) => {
    if (!id || typeof version !== 'number') return false;
    const key = `${channel}|${id}`;
    if (version < (versions.get(key) ?? version)) return true;
    versions.set(key, version);
    return false;
  };

  return (frame) => !isRepeated(frame) && !isOutdated(frame);
}
