// The summaries that the school's AI makes of a lesson on request.

import { appClient, call, idem } from '#/api/client';
import { nullOn404 } from '#/api/problems';

export type LessonAnalysis = {
  /** "NONE", "QUEUED", "DONE", "FAILED", or what a newer service says. */
  status: string;
  reason?: string | null;
};

const PATH = '/lessons/{lessonId}/analysis';

export const analyzeLesson = (lessonId: string, notes?: string, key?: string) =>
  call(appClient().POST(PATH, { params: { path: { lessonId }, header: idem(key) }, body: notes ? { notes } : {} }));

export async function fetchAnalysisStatus(lessonId: string): Promise<LessonAnalysis> {
  const read = call<LessonAnalysis>(appClient().GET(PATH, { params: { path: { lessonId } } }));
  return (await nullOn404(read)) ?? { status: 'NONE' };
}
