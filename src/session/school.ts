import { useQuery } from '@tanstack/react-query';
import { appClient, call } from '#/api/client';
import { ROOT } from '#/api/keys';

const STALE_MS = 10 * 60_000;

const fetchMyTenant = () => call<{ name: string | null }>(appClient().GET('/tenant'));

/** The school's own record, which only its owner and admins may read. */
export const useMyTenant = (enabled: boolean) =>
  useQuery({ queryKey: [ROOT.tenant, 'me'], queryFn: fetchMyTenant, staleTime: STALE_MS, enabled });
