import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, test, vi } from 'vitest';
import { ApiError } from '#/api/problems';
import { approveArtifact, fetchAiArtifacts, rejectArtifact } from './api';
import { useArtifactActions } from './queries';
import type { AiArtifact } from './types';

vi.mock('./api');
vi.mock('#/platform/uuid', () => ({ uuid: () => 'key' }));

const client = new QueryClient();
const wrapper = ({ children }: PropsWithChildren) => (
  <QueryClientProvider client={client}>{children}</QueryClientProvider>
);
const waiting = { reviewStatus: 'PENDING_REVIEW' } as const;
const published = { status: 'PUBLISHED', reviewStatus: 'APPROVED' } as const;
const rejected = { reviewStatus: 'REJECTED', reviewNote: 'Skróć.' } as const;

test.each<[string, number, 'approve' | 'reject', Partial<AiArtifact>, boolean]>([
  ['was stored, though its reply was lost', 0, 'reject', rejected, true],
  ['was stored, though its reply was lost', 0, 'approve', published, true],
  ['got lost', 0, 'reject', waiting, false],
  ['came after that of a colleague, who says something else', 409, 'reject', { ...rejected, reviewNote: 'Co?' }, false],
  ['came after that of a colleague, who rejects', 409, 'approve', rejected, false],
  ['came after that of a colleague, who approves too', 409, 'approve', published, true],
  ['is not allowed', 403, 'approve', published, false],
])('a decision that %s (%i, %s)', async (_, status, action, now, counts) => {
  for (const write of [approveArtifact, rejectArtifact]) vi.mocked(write).mockRejectedValue(new ApiError('x', status));
  vi.mocked(fetchAiArtifacts).mockResolvedValue([{ id: 'a', ...now } as AiArtifact]);
  const { approve, reject } = renderHook(useArtifactActions, { wrapper }).result.current;
  const decide = () =>
    action === 'approve' ? approve.mutateAsync('a') : reject.mutateAsync({ id: 'a', note: 'Skróć.' });
  await act(async () => expect(await decide().then(Boolean, () => false)).toBe(counts));
});
