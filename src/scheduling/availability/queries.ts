import { useQuery, useQueryClient, type QueryClient } from '@tanstack/react-query';
import type { Query } from '../../api/http';
import { ROOT } from '../../api/keys';
import { useKeyedMutation } from '../mutation';
import {
  createTemplate,
  createUnavailability,
  deactivateTemplate,
  deleteUnavailability,
  getSchedulingPrefs,
  listFreeSlots,
  listFreeWindowTerms,
  listTemplates,
  listUnavailability,
  updateSchedulingPrefs,
} from './api';
import type { FreeWindowQuery, UnavailabilityQuery } from './types';

export const useTemplates = (instructorId: string, enabled = true) =>
  useQuery({
    queryKey: [ROOT.availability, instructorId],
    queryFn: () => listTemplates(instructorId),
    enabled: enabled && Boolean(instructorId),
    staleTime: 300_000,
  });

export const useUnavailability = (query: UnavailabilityQuery | null, enabled = true) =>
  useQuery({
    queryKey: [ROOT.unavailability, query],
    queryFn: () => listUnavailability(query ?? {}),
    enabled: enabled && query !== null,
    staleTime: 120_000,
  });

export const usePrefs = (instructorId: string) =>
  useQuery({
    queryKey: [ROOT.schedulingPrefs, instructorId],
    queryFn: () => getSchedulingPrefs(instructorId),
    enabled: Boolean(instructorId),
    staleTime: 300_000,
  });

export const useFreeSlots = (query: Query | null) =>
  useQuery({
    queryKey: [ROOT.freeSlots, query],
    queryFn: () => listFreeSlots(query ?? {}),
    enabled: query !== null,
    staleTime: 60_000,
  });

export const useFreeWindowTerms = (query: FreeWindowQuery | null) =>
  useQuery({
    queryKey: [ROOT.freeSlots, 'window-terms', query],
    queryFn: () => (query ? listFreeWindowTerms(query) : { starts: [], recommended: [] }),
    enabled: query !== null,
    staleTime: 60_000,
  });

const REFRESHED = [ROOT.availability, ROOT.unavailability, ROOT.freeSlots, ROOT.schedulingPrefs];

function invalidateAvailability(client: QueryClient) {
  for (const root of REFRESHED) void client.invalidateQueries({ queryKey: [root] });
}

export function useAvailabilityActions() {
  const client = useQueryClient();
  return {
    createTemplate: useKeyedMutation(createTemplate, invalidateAvailability),
    deactivateTemplate: useKeyedMutation(deactivateTemplate, invalidateAvailability),
    createUnavailability: useKeyedMutation(createUnavailability, invalidateAvailability),
    deleteUnavailability: useKeyedMutation(deleteUnavailability, invalidateAvailability),
    updatePrefs: useKeyedMutation(updateSchedulingPrefs, invalidateAvailability),
    invalidate: () => invalidateAvailability(client),
  };
}
