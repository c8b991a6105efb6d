import { appClient, call, callList, idem } from '#/api/client';
import type { Term } from '../terms/types';
import type {
  AvailabilityTemplate,
  FreeWindowQuery,
  FreeWindowTerms,
  NewTemplate,
  NewUnavailability,
  SchedulingPrefs,
  SentTemplate,
  UnavailabilityPeriod,
  UnavailabilityQuery,
} from './types';

/** In the order of `dayOfWeek`, which counts from 1. */
const WEEKDAYS = ['MONDAY', 'TUESDAY', 'WEDNESDAY', 'THURSDAY', 'FRIDAY', 'SATURDAY', 'SUNDAY'];

const toTemplate = ({ weekday, startTime, endTime, ...template }: SentTemplate): AvailabilityTemplate => ({
  ...template,
  dayOfWeek: WEEKDAYS.indexOf(weekday) + 1,
  startsAtTime: startTime.slice(0, 5),
  endsAtTime: endTime.slice(0, 5),
});

type SentPeriod = Omit<UnavailabilityPeriod, 'note'> & { note?: string | null };

const toUnavailability = (period: SentPeriod): UnavailabilityPeriod => ({ ...period, note: period.note ?? null });

export async function listTemplates(instructorId: string): Promise<AvailabilityTemplate[]> {
  const query = { instructorId, active: true };
  const sent = await callList<SentTemplate>(appClient().GET('/availability-templates', { params: { query } }));
  return sent.map(toTemplate);
}

export async function createTemplate(fields: NewTemplate, key?: string): Promise<AvailabilityTemplate> {
  const { instructorId, dayOfWeek, startsAtTime, endsAtTime, timezone } = fields;
  const body = {
    instructorId,
    weekday: WEEKDAYS[dayOfWeek - 1],
    startTime: startsAtTime,
    endTime: endsAtTime,
    timezone,
    active: true,
  };
  return toTemplate(
    await call<SentTemplate>(appClient().POST('/availability-templates', { params: { header: idem(key) }, body })),
  );
}

export const deactivateTemplate = (templateId: string, key?: string) =>
  call<void>(
    appClient().DELETE('/availability-templates/{templateId}', { params: { path: { templateId }, header: idem(key) } }),
  );

export async function listUnavailability(query: UnavailabilityQuery = {}): Promise<UnavailabilityPeriod[]> {
  return (await callList<SentPeriod>(appClient().GET('/unavailability', { params: { query } }))).map(toUnavailability);
}

export const createUnavailability = async (body: NewUnavailability, key?: string) =>
  toUnavailability(
    await call<SentPeriod>(appClient().POST('/unavailability', { params: { header: idem(key) }, body })),
  );

export const deleteUnavailability = (periodId: string, key?: string) =>
  call<void>(appClient().DELETE('/unavailability/{periodId}', { params: { path: { periodId }, header: idem(key) } }));

export const getSchedulingPrefs = (instructorId: string) =>
  call<SchedulingPrefs>(appClient().GET('/instructor-prefs', { params: { query: { instructorId } } }));

export const updateSchedulingPrefs = (body: SchedulingPrefs, key?: string) =>
  call<void>(appClient().PUT('/instructor-prefs', { params: { header: idem(key) }, body }));

type SentWindows = { items?: { starts?: Term[] }[]; recommended?: { startsAt: string }[] };

export async function listFreeWindowTerms(query: FreeWindowQuery): Promise<FreeWindowTerms> {
  const { items = [], recommended = [] } = await call<SentWindows>(
    appClient().GET('/availability/free-windows', { params: { query } }),
  );
  return { starts: items.flatMap(({ starts = [] }) => starts), recommended };
}
