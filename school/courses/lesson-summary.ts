// What the school's AI writes about a lesson once its teacher asks for it.

import type { SentArtifact } from '#/courses/artifacts/api.ts';
import { emit, iso, newId } from '../base/index.ts';
import { notify } from '../notifications/notifications.ts';
import type { User } from '../people/people.ts';
import type { Lesson } from '../scheduling/types.ts';
import { artifacts } from './artifacts.ts';

const summaryOf = (topic: string, notes?: string) => `## Co było na lekcji

${topic}: najpierw na kartce, potem na palcach, na końcu w głowie.

## Zapamiętaj

- ${notes ?? 'Kto pyta, ten wie więcej.'}`;

/** One text for the teacher at once, and one for the student, who gets it when the teacher agrees. */
export function summarize(teacher: User, { id: lessonId, studentId, topic }: Lesson, notes?: string) {
  const title = topic ?? 'Lekcja';
  const written = {
    lessonId,
    studentId,
    createdAt: iso(),
    provenance: { aiLabel: 'AI_GENERATED', generatedAt: iso() },
  } as const;
  const forTeacher: SentArtifact = {
    ...written,
    artifactId: newId(),
    type: 'TEACHER_SUMMARY',
    title: `${title}: dla nauczyciela`,
    content: '**Zrozumiane:** prawie wszystko.\n\n**Do powtórki:** reszta.',
    status: 'PUBLISHED',
    publishedAt: iso(),
  };
  const forStudent: SentArtifact = {
    ...written,
    artifactId: newId(),
    type: 'STUDENT_SUMMARY',
    title,
    content: summaryOf(title, notes),
    status: 'PENDING_REVIEW',
  };
  artifacts(teacher.school).unshift(forTeacher, forStudent);
  emit(`tenant:${teacher.school.id}`, 'ai.artifact.published', { artifactId: forTeacher.artifactId });
  notify(teacher, {
    type: 'AI_SUMMARY_READY',
    subject: 'Podsumowanie do zatwierdzenia',
    body: title,
    data: { sessionId: lessonId },
  });
}
