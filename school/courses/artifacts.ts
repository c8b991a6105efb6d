/*
 * Keeps the AI texts about lessons, lists them and lets staff approve or reject those that wait.
 * Both routes start from `seenBy`, so nobody can review what they can't list. A review changes the
 * stored record in place; an approval also adds a digest and tells the student.
 */
import type { SentArtifact } from '#/courses/artifacts/api.ts';
import { emit, iso, newId, perSchool, Problem, routes } from '../base/index.ts';
import { notify } from '../notifications/notifications.ts';
import { isStaff, users, type User } from '../people/people.ts';
import { lessonsOf } from '../scheduling/rules.ts';
import { seed } from './artifacts-seed.ts';

export const artifacts = perSchool(seed);

/**
 * Needed because such texts can have the status PUBLISHED as well, which alone would show them to
 * the student.
 */
const FOR_TEACHERS = ['TEACHER_SUMMARY', 'PRE_LESSON_BRIEF', 'DAILY_BRIEF'];

/** Staff see what is about lessons of theirs; students what is published about them, and nothing meant for teachers. */
function seenBy(me: User) {
  const all = artifacts(me.school);
  if (!isStaff(me))
    return all.filter(
      (one) => one.studentId === me.id && one.status === 'PUBLISHED' && !FOR_TEACHERS.includes(one.type),
    );
  const own = lessonsOf(me).map(({ id }) => id);
  // A text without a lesson is shown to no member of staff.
  return all.filter(({ lessonId }) => lessonId && own.includes(lessonId));
}

/** What stands in the lists of a student's lessons: the first thing to remember. */
const digestOf = (summary: SentArtifact): SentArtifact => ({
  ...summary,
  artifactId: newId(),
  type: 'STUDENT_DIGEST',
  title: 'W skrócie',
  content: /^- (.*)$/m.exec(summary.content)?.[1] ?? summary.title,
  parentId: summary.artifactId,
});

type Review = { decision: 'APPROVE' | 'REJECT'; note?: string };

function review(me: User, artifactId: string, { decision, note }: Review): SentArtifact {
  const artifact = seenBy(me).find((one) => one.artifactId === artifactId);
  // A student gets the same 404 as for an unknown id, even for a text they can read.
  if (!artifact || !isStaff(me)) throw new Problem(404, 'not_found');
  // Stops a second approval, which would add another digest and notify the student again.
  if (artifact.status !== 'PENDING_REVIEW') throw new Problem(409, 'already_reviewed');
  // A rejected text stays in the list for staff, and the student hears nothing.
  if (decision === 'REJECT') return Object.assign(artifact, { status: 'REJECTED', reviewNote: note });

  const { provenance } = artifact;
  Object.assign(artifact, {
    status: 'PUBLISHED',
    reviewDecision: 'APPROVED',
    publishedAt: iso(),
    provenance: { ...provenance, aiLabel: 'AI_ASSISTED_REVIEWED' },
  });
  // Has to follow the change of status: the digest copies the summary's fields, so one made
  // earlier would still be waiting for review.
  artifacts(me.school).push(digestOf(artifact));
  const student = users.find(({ id }) => id === artifact.studentId);
  if (student) {
    emit([`user:${student.id}`, `tenant:${me.school.id}`], 'ai.artifact.published', { artifactId });
    notify(student, {
      type: 'AI_SUMMARY_READY',
      subject: 'Podsumowanie lekcji gotowe',
      body: artifact.title,
      data: artifact.lessonId ? { sessionId: artifact.lessonId } : {},
    });
  }
  return artifact;
}

export const artifactRoutes = routes()
  .get('/ai-artifacts', (c) => {
    const wanted = (['lessonId', 'studentId', 'type'] as const).map((name) => [name, c.req.query(name)] as const);
    // A filter that is missing or empty lets everything through; those given must all match.
    const items = seenBy(c.var.me).filter((one) => wanted.every(([name, value]) => !value || one[name] === value));
    return c.json({ items, nextCursor: null });
  })

  .post('/ai-artifacts/:artifactId/review', async (c) =>
    c.json(review(c.var.me, c.req.param('artifactId'), await c.req.json<Review>())),
  );
