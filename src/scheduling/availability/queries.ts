import { queryOptions, useQuery, useQueryClient, type QueryClient, type QueryKey } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { useKeyedMutation } from '#/api/send-once';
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
import type { AvailabilityTemplate, FreeWindowQuery, UnavailabilityPeriod, UnavailabilityQuery } from './types';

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

/** Hours and time off are stored one after the other. */
export function useAvailabilityActions() {
  const client = useQueryClient();
  const unsure = invalidateAvailability;
  return {
    createTemplate: useKeyedMutation(createTemplate, {
      done: (_, template) => change(client, [ROOT.availability, template.instructorId], added(template)),
      unsure,
    }),
    deactivateTemplate: useKeyedMutation(deactivateTemplate, {
      done: (_, __, id) => change(client, [ROOT.availability], removed(id)),
      unsure,
    }),
    createUnavailability: useKeyedMutation(createUnavailability, {
      done: (_, period) => change(client, [ROOT.unavailability, { instructorId: period.instructorId }], added(period)),
      unsure,
    }),
    deleteUnavailability: useKeyedMutation(deleteUnavailability, {
      done: (_, __, id) => change(client, [ROOT.unavailability], removed(id)),
      unsure,
    }),
    updatePrefs: useKeyedMutation(updateSchedulingPrefs, { done: invalidateAvailability, unsure }),
    invalidate: () => invalidateAvailability(client),
  };
}
