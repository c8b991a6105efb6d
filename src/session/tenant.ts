import { useQuery } from '@tanstack/react-query';
import { appClient, call } from '#/api/client';
import { ROOT } from '#/api/keys';
import { storage } from '#/platform/storage/storage';

/** The school that the person works in. */
export type SelectedTenant = { sub: string; tid: string };

// The home-screen widgets read the same entry.
const TENANT_KEY = 'pelvan.tenant';

export async function loadSelectedTenant(): Promise<SelectedTenant | null> {
  try {
    const { sub, tid } = JSON.parse((await storage.get(TENANT_KEY)) || '{}') as Partial<SelectedTenant>;
    return typeof sub === 'string' && typeof tid === 'string' ? { sub, tid } : null;
  } catch {
    return null;
  }
}

/** Never fails: what the running app holds counts, whether or not it could be kept. */
export async function saveSelectedTenant(tenant: SelectedTenant | null): Promise<void> {
  await (tenant ? storage.set(TENANT_KEY, JSON.stringify(tenant)) : storage.remove(TENANT_KEY)).catch(() => {});
}

const STALE_MS = 10 * 60_000;

const fetchMyTenant = () => call<{ name: string | null }>(appClient().GET('/tenant'));

/** The school's own record, which only its owner and admins may read. */
export const useMyTenant = (enabled: boolean) =>
  useQuery({ queryKey: [ROOT.tenant, 'me'], queryFn: fetchMyTenant, staleTime: STALE_MS, enabled });
