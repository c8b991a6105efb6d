import { queryOptions, useQuery, useQueryClient, type QueryClient, type QueryKey } from '@tanstack/react-query';
import { useKeyedMutation } from '#/api/kept-key';
import { ROOT } from '#/api/keys';
import {
  createTemplate,
  createUnavailability,
  deactivateTemplate,
  deleteUnavailability,
  getSchedulingPrefs,
  listFreeWindowTerms,
  listTemplates,
  listUnavailability,
  updateSchedulingPrefs,
} from './api';
import { isSameTimeOff } from './time-off';
import type {
  AvailabilityTemplate,
  FreeWindowQuery,
  NewTemplate,
  NewUnavailability,
  SchedulingPrefs,
  UnavailabilityPeriod,
  UnavailabilityQuery,
} from './types';

export const templatesQuery = (instructorId: string) =>
  queryOptions({
    queryKey: [ROOT.availability, instructorId],
    queryFn: () => listTemplates(instructorId),
    staleTime: 300_000,
  });

export const useTemplates = (instructorId: string, enabled = true) =>
  useQuery({ ...templatesQuery(instructorId), enabled: enabled && Boolean(instructorId) });

export const unavailabilityQuery = (query: UnavailabilityQuery | null) =>
  queryOptions({
    queryKey: [ROOT.unavailability, query],
    queryFn: () => listUnavailability(query ?? {}),
    staleTime: 120_000,
  });

export const useUnavailability = (query: UnavailabilityQuery | null, enabled = true) =>
  useQuery({ ...unavailabilityQuery(query), enabled: enabled && query !== null });

export const usePrefs = (instructorId: string, enabled = true) =>
  useQuery({
    queryKey: [ROOT.schedulingPrefs, instructorId],
    queryFn: () => getSchedulingPrefs(instructorId),
    enabled: enabled && Boolean(instructorId),
    staleTime: 300_000,
  });

export const useFreeWindowTerms = (query: FreeWindowQuery | null, enabled = true) =>
  useQuery({
    queryKey: [ROOT.freeSlots, 'window-terms', query],
    queryFn: () => (query ? listFreeWindowTerms(query) : { starts: [], recommended: [] }),
    enabled: enabled && query !== null,
    staleTime: 60_000,
  });

const REFRESHED = [ROOT.availability, ROOT.unavailability, ROOT.freeSlots, ROOT.schedulingPrefs];

function invalidateAvailability(client: QueryClient) {
  for (const root of REFRESHED) void client.invalidateQueries({ queryKey: [root] });
}

type Entry = AvailabilityTemplate | UnavailabilityPeriod;

const added = (entry: Entry) => (entries: Entry[]) => [...entries, entry];
const removed = (id: string) => (entries: Entry[]) => entries.filter((entry) => entry.id !== id);

/** What a write has added or taken away shows at once in all lists under the key; the refetch confirms it. */
function change(client: QueryClient, queryKey: QueryKey, changed: (entries: Entry[]) => Entry[]) {
  client.setQueriesData<Entry[]>({ queryKey }, (entries) => entries && changed(entries));
  invalidateAvailability(client);
}

/** Of whom an entry is, since lists are read by teacher. */
type Owned = Pick<Entry, 'id' | 'instructorId'>;

const isGone = (id: string, entries: Entry[]) => (entries.some((entry) => entry.id === id) ? null : undefined);

const findTemplate = async ({ instructorId, dayOfWeek, startsAtTime, endsAtTime }: NewTemplate) =>
  (await listTemplates(instructorId)).find(
    (one) => one.dayOfWeek === dayOfWeek && one.startsAtTime === startsAtTime && one.endsAtTime === endsAtTime,
  ) ?? null;

const findTimeOff = async (wanted: NewUnavailability) => {
  const { instructorId, startsAt: from, endsAt: to } = wanted;
  return (await listUnavailability({ instructorId, from, to })).find((one) => isSameTimeOff(one, wanted)) ?? null;
};

async function findPrefs(wanted: SchedulingPrefs) {
  const stored = await getSchedulingPrefs(wanted.instructorId);
  const fields = Object.keys(wanted) as (keyof SchedulingPrefs)[];
  return fields.every((field) => stored[field] === wanted[field]) ? undefined : null;
}

/**
 * Hours and time off are stored one after the other. A save begins with what stands, so each entry has its own doubt.
 */
export function useAvailabilityActions() {
  const client = useQueryClient();
  return {
    createTemplate: useKeyedMutation(createTemplate, {
      about: JSON.stringify,
      find: (_, fields) => findTemplate(fields),
      done: (_, template) => change(client, [ROOT.availability, template.instructorId], added(template)),
    }),
    deactivateTemplate: useKeyedMutation(({ id }: Owned, key) => deactivateTemplate(id, key), {
      find: async (_, { id, instructorId }) => isGone(id, await listTemplates(instructorId)),
      done: (_, __, { id }) => change(client, [ROOT.availability], removed(id)),
    }),
    createUnavailability: useKeyedMutation(createUnavailability, {
      about: JSON.stringify,
      find: (_, fields) => findTimeOff(fields),
      done: (_, period) => change(client, [ROOT.unavailability, { instructorId: period.instructorId }], added(period)),
    }),
    deleteUnavailability: useKeyedMutation(({ id }: Owned, key) => deleteUnavailability(id, key), {
      find: async (_, { id, instructorId }) => isGone(id, await listUnavailability({ instructorId })),
      done: (_, __, { id }) => change(client, [ROOT.unavailability], removed(id)),
    }),
    updatePrefs: useKeyedMutation(updateSchedulingPrefs, {
      about: ({ instructorId }) => instructorId,
      find: (_, prefs) => findPrefs(prefs),
      done: invalidateAvailability,
    }),
    invalidate: () => invalidateAvailability(client),
  };
}
