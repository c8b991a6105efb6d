// The room that a school has for files.

import { useQuery } from '@tanstack/react-query';
import { appClient, call } from '#/api/client';

type StorageUsage = { limitBytes?: number; usedBytes?: number };

const fetchStorageUsage = () => call<StorageUsage>(appClient().GET('/tenant/storage'));

/** Null when it can't be had: nobody needs to hear of that. */
export const useTenantUsage = (enabled: boolean) =>
  useQuery({
    queryKey: ['tenant-subscription-usage'],
    queryFn: () => fetchStorageUsage().catch(() => null),
    staleTime: 300_000,
    retry: false,
    enabled,
  });

/** Null when the school has no limit, or does not tell. */
export function freeStorageBytes(usage: StorageUsage | null | undefined): number | null {
  const { limitBytes = 0, usedBytes } = usage ?? {};
  return limitBytes > 0 && usedBytes !== undefined ? Math.max(0, limitBytes - usedBytes) : null;
}
