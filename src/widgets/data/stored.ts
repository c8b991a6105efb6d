// The last plan that the school sent, kept on the device for when there is no connection.

import { isRecord, parseBody } from '#/api/problems';
import { storage } from '#/platform/storage/storage';
import type { WidgetData, WidgetLesson } from './types';

const CACHE_KEY = 'pelvan.widget.cache';

const textOf = (value: unknown) => (typeof value === 'string' ? value : null);
const countOf = (value: unknown) => (typeof value === 'number' && Number.isFinite(value) ? value : null);
const isTime = (value: unknown): value is string => typeof value === 'string' && !Number.isNaN(Date.parse(value));

function lessonOf(stored: unknown): WidgetLesson[] {
  if (!isRecord(stored) || !isTime(stored.startsAt) || !isTime(stored.endsAt)) return [];
  const { startsAt, endsAt } = stored;
  const status = textOf(stored.status) ?? 'PLANNED';
  if (status === 'CANCELLED') return [];
  return [
    {
      id: textOf(stored.id),
      startsAt,
      endsAt,
      who: textOf(stored.who) ?? '',
      topic: textOf(stored.topic),
      status: status === 'SCHEDULED' || status === 'RESCHEDULED' ? 'PLANNED' : status,
      moved: stored.moved === true || status === 'RESCHEDULED',
      mine: stored.mine === true,
    },
  ];
}

/** Reads what an earlier version of the app may have written, or what was damaged: null when it is no plan. */
export function normalizeWidgetData(stored: unknown): WidgetData | null {
  if (!isRecord(stored) || !Array.isArray(stored.lessons)) return null;
  const { fetchedAt, tenantTid } = stored;
  if (typeof fetchedAt !== 'string' || typeof tenantTid !== 'string') return null;
  return {
    staff: stored.staff === true,
    lessons: stored.lessons.flatMap(lessonOf),
    pending: countOf(stored.pending),
    unread: countOf(stored.unread),
    fetchedAt,
    tenantTid,
  };
}

/** The plan of that school, if the device has one. */
export async function storedData(tid: string): Promise<WidgetData | null> {
  const data = normalizeWidgetData(parseBody(await storage.get(CACHE_KEY).catch(() => null)));
  return data?.tenantTid === tid ? data : null;
}

export const storeData = (data: WidgetData) => storage.set(CACHE_KEY, JSON.stringify(data)).catch(() => {});
export const removeStoredData = () => storage.remove(CACHE_KEY).catch(() => {});
