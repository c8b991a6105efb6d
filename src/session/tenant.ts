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
