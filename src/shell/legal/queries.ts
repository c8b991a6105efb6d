import { useQuery } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import type { PendingLegalDocument } from '#/session/user';
import { getLegalDocument } from './api';

const KEEP_MS = 10 * 60_000;

export const useLegalDocument = (pending: PendingLegalDocument) =>
  useQuery({
    queryKey: [ROOT.legal, pending.kind, pending.version],
    queryFn: () => getLegalDocument(pending),
    staleTime: KEEP_MS,
    gcTime: KEEP_MS,
    retry: false,
  });
