// What a teacher should know before a lesson, and says about its topic after.
import type { LessonBrief, TopicDecision, TopicSubject } from '../../src/scheduling/topics/api.ts';
import { emit, idOf, Problem, routes } from '../kit/index.ts';
import { user } from '../people.ts';
import { changed } from './changes.ts';
import { ownLesson } from './rules.ts';

/**
 * Gives a teacher a brief before a lesson and records what was decided about its topic afterwards.
 * The briefs are fixed texts, chosen by whether the lesson has a group or a certain student; other
 * lessons get 404. Each route finds its lesson through ownLesson first, and those that write hand
 * their changes to changed.
 */
const zofia = (): LessonBrief => ({
  topic: { title: 'Liczby ujemne w lodówce', ordinal: 7, stuck: false, pinned: false },
  lastSummary: {
    text: 'Zofia sama ułożyła zadanie o wadze kuchennej i rozwiązała je dwoma sposobami. Myli jeszcze znak przy przenoszeniu wyrazów.',
  },
  weakAreas: [
    { curriculumLessonId: idOf('curriculum/rownania'), title: 'Przenoszenie wyrazów na drugą stronę' },
    { curriculumLessonId: idOf('curriculum/potegi'), title: 'Potęga o wykładniku zero' },
  ],
  absentMissedTopics: [],
  homework: { toGrade: 1, missing: 0, submitted: 3 },
});

/**
 * Being a function, it looks the absent student up at each request and not while the modules load.
 */
const group = (): LessonBrief => ({
  topic: { title: 'Wielki turniej ułamków', ordinal: 4, stuck: true, pinned: true },
  groupProgress: { completed: 3, total: 12 },
  weakAreas: [{ curriculumLessonId: idOf('curriculum/ulamki'), title: 'Wspólny mianownik' }],
  absentMissedTopics: [
    { studentId: user('antek').id, curriculumLessonId: idOf('curriculum/procenty'), title: 'Procenty na wyprzedaży' },
  ],
  homework: { toGrade: 2, missing: 3, submitted: 2 },
});

export const topicRoutes = routes()
  .get('/lessons/:lessonId/brief', (c) => {
    const lesson = ownLesson(c.var.me, c.req.param('lessonId'));
    // The group is asked first, so a group lesson gets this brief whatever student it may name.
    if (lesson.groupId) return c.json(group());
    if (lesson.studentId === user('zofia').id) return c.json(zofia());
    throw new Problem(404, 'not_found');
  })

  .post('/topic-coverage/decisions', async (c) => {
    const { decision, scheduledLessonId, courseId } = await c.req.json<
      TopicSubject & { decision: TopicDecision; scheduledLessonId: string }
    >();
    const lesson = ownLesson(c.var.me, scheduledLessonId);
    const title = lesson.topic ?? 'Temat lekcji';
    // The list is replaced, not added to: deciding twice leaves one entry with the last outcome,
    // and UNDO leaves none. A lesson without a topic is recorded under the general title above.
    changed(c.var.me, lesson, {
      heldTopics:
        decision === 'UNDO' ? [] : [{ curriculumLessonId: lesson.curriculumLessonId, title, outcome: decision }],
    });
    emit(`tenant:${c.var.me.school.id}`, 'coverage', { courseId });
    return c.body(null, 204);
  })

  .delete('/lessons/:lessonId/topic/pin', (c) => {
    changed(c.var.me, ownLesson(c.var.me, c.req.param('lessonId')), { topicPinned: false });
    return c.body(null, 204);
  });
