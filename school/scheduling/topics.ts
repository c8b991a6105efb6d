// What a teacher should know before a lesson, and says about its topic after.

import type { LessonBrief, TopicDecision, TopicSubject } from '#/scheduling/brief/queries.ts';
import { bodyOf, emit, Problem, routes } from '../base/index.ts';
import { coverageOf } from '../courses/coverage.ts';
import { taughtLessonsOf, topicOf } from '../courses/lessons.ts';
import { user } from '../people/people.ts';
import { changeLesson, channelsOf } from './changes.ts';
import { ownLesson } from './rules.ts';

/**
 * Fixed words, with only the topics looked up. They have to fit the seeded lessons: her last
 * weekly one left this topic unfinished, and her next one goes on with it.
 */
const zofia = (): LessonBrief => ({
  topic: { title: topicOf('trojkaty').title, ordinal: 6, stuck: true, pinned: false },
  lastSummary: {
    text: 'Żagiel z gazety okazał się połową prostokąta. Zofia zawsze rysuje wysokość w środku trójkąta, także rozwartokątnego.',
  },
  weakAreas: [topicOf('pierwiastki'), topicOf('rownania')],
  absentMissedTopics: [],
  homework: { toGrade: 1, missing: 0, submitted: 3 },
});

/**
 * Goes with the lesson that is running in the fresh school; its topic was begun at the end of the
 * last one he had.
 */
const antek = (): LessonBrief => ({
  topic: { title: topicOf('pitagoras').title, ordinal: 7, stuck: false, pinned: false },
  lastSummary: {
    text: 'Antek liczy pole trójkąta bez pomyłki, kiedy najpierw narysuje wysokość. Do przećwiczenia trójkąty rozwartokątne.',
  },
  weakAreas: [topicOf('ulamki'), topicOf('procenty')],
  absentMissedTopics: [],
  homework: { toGrade: 1, missing: 2, submitted: 1 },
});

/**
 * The title is the one the seeded group lesson has, written out in both places, so a change has to
 * be made in both.
 */
const group = (): LessonBrief => ({
  topic: { title: 'Wielki turniej ułamków', ordinal: 4, stuck: false, pinned: true },
  groupProgress: { completed: 3, total: 8 },
  weakAreas: [topicOf('ulamki')],
  absentMissedTopics: [{ studentId: user('antek').id, ...topicOf('procenty') }],
  homework: { toGrade: 2, missing: 3, submitted: 2 },
});

export const topicRoutes = routes()
  .get('/lessons/:lessonId/brief', (c) => {
    const lesson = ownLesson(c.var.me, c.req.param('lessonId'));
    // The group comes first, as its brief doesn't depend on a student. A student other than the
    // two below has no brief and gets a 404.
    if (lesson.groupId) return c.json(group());
    if (lesson.studentId === user('zofia').id) return c.json(zofia());
    if (lesson.studentId === user('antek').id) return c.json(antek());
    throw new Problem(404, 'not_found');
  })

  .post('/topic-coverage/decisions', async (c) => {
    // What remains after the decision and the lesson says whose coverage is meant, and in which
    // course.
    const { decision, scheduledLessonId, ...subject } = await bodyOf<
      TopicSubject & { decision: TopicDecision; scheduledLessonId: string }
    >(c, 'subjectType', 'subjectId', 'courseId', 'decision', 'scheduledLessonId');
    const me = c.var.me;
    const lesson = ownLesson(me, scheduledLessonId);
    const covered = coverageOf(me.school, subject);
    const programme = taughtLessonsOf(subject.courseId);
    // The lesson's own topic if the programme has one of that title, otherwise the first that
    // isn't done. A topic missing from the coverage counts as not done. A lesson about a mock
    // exam, say, falls to the first open topic. With everything done there is nothing to decide
    // on, hence the 409.
    const taught =
      programme.find(({ title }) => title === lesson.topic) ?? programme.find(({ id }) => !covered.get(id)?.done);
    if (!taught) throw new Problem(409, 'illegal_state');
    const held = { curriculumLessonId: taught.id, title: taught.title };
    // The list is replaced and not added to, so deciding twice leaves one entry with the later
    // outcome, and UNDO leaves none.
    changeLesson(me, lesson, { heldTopics: decision === 'UNDO' ? [] : [{ ...held, outcome: decision }] });
    // Sent after the change, so that whoever asks again because of it gets the new coverage.
    emit(channelsOf(me, lesson), 'coverage', { courseId: subject.courseId });
    return c.body(null, 204);
  })

  .delete('/lessons/:lessonId/topic/pin', (c) => {
    // Takes away only the pin; the topic itself stays on the lesson.
    changeLesson(c.var.me, ownLesson(c.var.me, c.req.param('lessonId')), { topicPinned: false });
    return c.body(null, 204);
  });
