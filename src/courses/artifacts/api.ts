import { appClient, call, callList, idem } from '#/api/client';
import { statusOf } from '#/api/problems';
import { type Sent, withDefaults } from '#/api/requests/http';
import { audienceOf, reviewStatusOf } from './rules';
import type { AiArtifact, ArtifactFilter, DailyBrief } from './types';

export type SentArtifact = Sent<
  Pick<AiArtifact, 'type' | 'studentId' | 'title' | 'content' | 'reviewNote' | 'createdAt' | 'publishedAt' | 'parentId'>
> & {
  artifactId: string;
  lessonId?: string | null;
  /** "PUBLISHED", "PENDING_REVIEW", "REJECTED" or a stage before them. */
  status: string;
  reviewDecision?: string | null;
  provenance?: Pick<AiArtifact, 'aiLabel' | 'generatedAt'>;
};

export const toAiArtifact = (sent: SentArtifact): AiArtifact => ({
  id: sent.artifactId,
  type: sent.type,
  audience: audienceOf(sent.type),
  sourceId: sent.lessonId ?? '',
  studentId: sent.studentId ?? null,
  title: sent.title ?? '',
  content: sent.content ?? '',
  status: sent.status === 'PUBLISHED' ? 'PUBLISHED' : 'DRAFTED',
  reviewStatus: reviewStatusOf(sent.status, sent.reviewDecision),
  reviewNote: sent.reviewNote ?? null,
  createdAt: sent.createdAt,
  publishedAt: sent.publishedAt ?? null,
  parentId: sent.parentId ?? null,
  aiLabel: sent.provenance?.aiLabel ?? 'AI_GENERATED',
  generatedAt: sent.provenance?.generatedAt ?? sent.createdAt,
});

/** The service narrows by lesson, student and type, the app by the rest. */
export async function fetchAiArtifacts(filter: ArtifactFilter = {}): Promise<AiArtifact[]> {
  const { sessionId, studentId, type, audience, status, reviewStatus } = filter;
  const sent = await callList<SentArtifact>(
    appClient().GET('/ai-artifacts', { params: { query: { lessonId: sessionId, studentId, type } } }),
  );
  return sent
    .map(toAiArtifact)
    .filter(
      (artifact) =>
        (!audience || artifact.audience === audience) &&
        (!status || artifact.status === status) &&
        (!reviewStatus || artifact.reviewStatus === reviewStatus),
    );
}

type Decision = { decision: 'APPROVE' } | { decision: 'REJECT'; note: string };

const review = async (artifactId: string, body: Decision, key?: string) =>
  toAiArtifact(
    await call<SentArtifact>(
      appClient().POST('/ai-artifacts/{artifactId}/review', {
        params: { path: { artifactId }, header: idem(key) },
        body,
      }),
    ),
  );

export const approveArtifact = (artifactId: string, key?: string) => review(artifactId, { decision: 'APPROVE' }, key);
export const rejectArtifact = (artifactId: string, note: string, key?: string) =>
  review(artifactId, { decision: 'REJECT', note }, key);

const toBrief = (sent: DailyBrief) => withDefaults(sent, { title: '', content: '' });

/** Null when there is none, or none for this person. */
export async function fetchDailyBrief(date: string): Promise<DailyBrief | null> {
  try {
    const sent = await call<DailyBrief | undefined>(appClient().GET('/daily-briefs', { params: { query: { date } } }));
    return sent ? toBrief(sent) : null;
  } catch (failure) {
    if ([403, 404].includes(statusOf(failure))) return null;
    throw failure;
  }
}

/** `force` writes the day's brief again. */
export const composeDailyBrief = async (date: string, force = false, key?: string) =>
  toBrief(
    await call<DailyBrief>(appClient().POST('/daily-briefs', { params: { header: idem(key) }, body: { date, force } })),
  );
