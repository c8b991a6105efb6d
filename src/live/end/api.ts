// The summaries that the school's AI makes of a lesson on request.
import { appClient, call, idem } from '#/api/client';
import { ApiError } from '#/api/problems';

export type LessonAnalysis = {
  /** "NONE", "QUEUED", "DONE", "FAILED", or what a newer service says. */
  status: string;
  reason?: string | null;
};

const PATH = '/lessons/{lessonId}/analysis';

export const analyzeLesson = (lessonId: string, notes?: string, key?: string) =>
  call(appClient().POST(PATH, { params: { path: { lessonId }, header: idem(key) }, body: notes ? { notes } : {} }));

export async function fetchAnalysisStatus(lessonId: string): Promise<LessonAnalysis> {
  try {
    return await call<LessonAnalysis>(appClient().GET(PATH, { params: { path: { lessonId } } }));
  } catch (failure) {
    if (failure instanceof ApiError && failure.status === 404) return { status: 'NONE' };
    throw failure;
  }
}
