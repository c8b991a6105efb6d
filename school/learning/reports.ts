// Students' short accounts of their days, and what their teachers say of them.

import type { DailyReport, ReportBody, ReportSettings } from '#/learning/report/types.ts';
import {
  at,
  bodyOf,
  emit,
  found,
  idOf,
  iso,
  minutesAgo,
  newId,
  page,
  perSchool,
  Problem,
  routes,
  sendFile,
} from '../base/index.ts';
import { courseIds, teaches } from '../courses/courses.ts';
import { isAdmin, isStaff, user, users, type User } from '../people/people.ts';
import { sowa } from '../people/schools.ts';
import { habitOf } from './habits.ts';
import { reportAssignmentId as assignmentId } from './homework-records.ts';
import { sendSeeded } from './paper.ts';

const settingsOf = (courseId: string): ReportSettings =>
  courseId === courseIds.matematyka
    ? { enabled: true, assignmentId, requiredElements: ['CHIPS'], reminderTime: '19:00' }
    : { enabled: false };

/** The date that it is then where the school is. */
const dateOf = (time: string) => new Date(time).toLocaleDateString('sv-SE', { timeZone: 'Europe/Warsaw' });

const report = (student: User, days: number, fields: Partial<DailyReport>): DailyReport => ({
  id: idOf(`report/${student.id}/${days}`),
  studentId: student.id,
  courseId: courseIds.matematyka,
  reportDate: dateOf(at(-days, '12:00')),
  submittedAt: at(-days, '19:20'),
  status: 'GREEN',
  reasons: [],
  attachmentIds: [],
  ...fields,
});

/** Files that no student has uploaded, by the kind of their content. */
const SEEDED = new Map([
  [idOf('report-file/photo'), 'image/png'],
  [idOf('report-file/voice'), 'audio/wav'],
]);

const by = (name: string, days: number, fields: Partial<DailyReport>) =>
  report(
    users.find((one) => one.fullName === name && one.school === sowa)!,
    days,
    fields,
  );

/** How the others fared, for their teachers. */
const ofOthers = (): DailyReport[] => {
  return [
    by('Celestyna Iskra', 0, {
      submittedAt: minutesAgo(18),
      status: 'RED',
      reasons: ['QUESTION', 'STUCK'],
      chips: { minutes: 60, planDone: false, difficulty: 'HARD', stuck: true },
      question: 'Skąd wiadomo, który bok to przeciwprostokątna, jeśli trójkąt leży na plecach?',
      note: 'Próbowałam trzy razy i za każdym razem wychodzi mi inny trójkąt.',
      attachmentIds: [...SEEDED.keys()],
      aiDigest: { description: 'Uczennica myli boki przy obróconym rysunku. Pomoże zaznaczenie kąta prostego.' },
    }),
    by('Igor Sęk', 0, {
      submittedAt: minutesAgo(45),
      status: 'YELLOW',
      reasons: ['HARD'],
      chips: { minutes: 30, planDone: true, difficulty: 'HARD' },
      note: 'Dałem radę, ale z pomocą brata i dwóch herbat.',
    }),
    by('Maja Dudek', 0, {
      submittedAt: minutesAgo(80),
      status: 'YELLOW',
      reasons: ['PLAN_NOT_DONE'],
      chips: { minutes: 5, planDone: false },
    }),
    by('Leon Żbik', 0, {
      submittedAt: minutesAgo(130),
      reasons: ['SAMPLED'],
      chips: { minutes: 30, planDone: true, difficulty: 'OK', stuck: false },
      note: 'Dziś poszło gładko.',
    }),
    by('Tosia Rzepka', 1, { chips: { minutes: 15, planDone: true, difficulty: 'EASY' } }),
    by('Adam Bąk', 1, { status: 'YELLOW', reasons: ['AI_DOUBT'], note: 'Zrobiłem zadania o kole.' }),
    by('Kaja Wrona', 45, {
      chips: { minutes: 60, planDone: true },
      attachmentIds: ['gone'],
      attachmentsExpired: true,
      review: { state: 'ACCEPTED' },
    }),
  ];
};

export const reports = perSchool<DailyReport[]>((school) => {
  if (school !== sowa) return [];
  const zofia = user('zofia');
  return [
    ...ofOthers(),
    report(zofia, 1, {
      chips: { planDone: true, minutes: 30, difficulty: 'OK', stuck: false },
      note: 'Pierwiastki już nie gryzą. Zrobiłam też dwa zadania z gwiazdką.',
      review: { state: 'REVIEWED', comment: 'Te z gwiazdką robią wrażenie!' },
    }),
    report(zofia, 2, {
      chips: { planDone: false, minutes: 15, difficulty: 'HARD', stuck: true },
      status: 'RED',
      reasons: ['QUESTION', 'STUCK'],
      note: 'Utknęłam na usuwaniu niewymierności.',
      question: 'Czy zawsze trzeba mnożyć przez ten sam pierwiastek?',
    }),
  ];
});

const mine = (me: User) => reports(me.school).filter(({ studentId }) => studentId === me.id);
const pending = (me: User) => (isStaff(me) ? reports(me.school).filter(({ review }) => !review) : []);

function forStaff(me: User, { reviewed, mine: own }: Record<string, string | undefined>) {
  return reports(me.school)
    .filter(({ review }) => Boolean(review) === (reviewed === 'true'))
    .filter(({ courseId }) => own !== 'true' || teaches(me, courseId))
    .toSorted((a, b) => b.submittedAt.localeCompare(a.submittedAt));
}

function judge({ question, chips }: Pick<ReportBody, 'question' | 'chips'>): Pick<DailyReport, 'status' | 'reasons'> {
  const reasons: DailyReport['reasons'] = [
    ...(question ? (['QUESTION'] as const) : []),
    ...(chips.stuck ? (['STUCK'] as const) : []),
  ];
  return { status: question ? 'RED' : chips.stuck ? 'YELLOW' : 'GREEN', reasons };
}

function markReviewed(me: User, id: string) {
  const stored = found(pending(me), id);
  stored.review = { state: 'REVIEWED' };
  return stored;
}

/** Refuses what the course doesn't take. */
function check({ chips, note, question, attachmentIds = [], reportDate }: ReportBody, required: readonly string[]) {
  if (reportDate !== dateOf(iso())) throw new Problem(422, 'report_date_out_of_window');
  const has = { CHIPS: Object.keys(chips).length > 0, NOTE: Boolean(note), ATTACHMENT: attachmentIds.length > 0 };
  if (!Object.values(has).includes(true) && !question) throw new Problem(422, 'report_empty');
  if (required.some((element) => !has[element as keyof typeof has])) throw new Problem(422, 'report_element_required');
}

export const reportRoutes = routes()
  .get('/courses/:courseId/daily-report', (c) => c.json(settingsOf(c.req.param('courseId'))))

  .get('/daily-reports/prefill', (c) => {
    const courseId = c.req.query('courseId') ?? '';
    const { sessionsToday: sessions, answersToday } = habitOf(c.var.me);
    return c.json({
      assignmentId: settingsOf(courseId).assignmentId,
      suggestedChips: { minutes: 15 },
      evidence: { sessions, ...answersToday },
    });
  })

  .get('/daily-reports/counts', (c) => {
    const { me } = c.var;
    return c.json({ total: pending(me).filter(({ courseId }) => isAdmin(me) || teaches(me, courseId)).length });
  })

  .get('/daily-reports', (c) => {
    const courseId = c.req.query('courseId');
    if (isStaff(c.var.me)) return c.json(page(c, forStaff(c.var.me, c.req.query())));
    const items = mine(c.var.me)
      .filter((one) => one.courseId === courseId)
      .toSorted((a, b) => b.reportDate.localeCompare(a.reportDate));
    return c.json({ items: items.slice(0, Number(c.req.query('limit') ?? 14)) });
  })

  .post('/daily-reports', async (c) => {
    const { me } = c.var;
    const { assignmentId: filedUnder, ...body } = await bodyOf<ReportBody>(c, 'assignmentId', 'reportDate', 'chips');
    if (filedUnder !== assignmentId) throw new Problem(404, 'assignment_not_found');
    check({ assignmentId, ...body }, settingsOf(courseIds.matematyka).requiredElements ?? []);
    if (mine(me).some(({ reportDate }) => reportDate === body.reportDate))
      throw new Problem(409, 'report_already_submitted');
    const created: DailyReport = {
      id: newId(),
      studentId: me.id,
      courseId: courseIds.matematyka,
      submittedAt: iso(),
      attachmentIds: [],
      ...judge(body),
      ...body,
    };
    reports(me.school).push(created);
    emit(`tenant:${me.school.id}`, 'reports.queue');
    return c.json(created, 201);
  })

  .put('/daily-reports/:reportId', async (c) => {
    const stored = found(mine(c.var.me), c.req.param('reportId'));
    if (stored.review) throw new Problem(409, 'report_reviewed');
    const { assignmentId: _, ...body } = await bodyOf<ReportBody>(c, 'reportDate', 'chips');
    check({ assignmentId, ...body }, settingsOf(stored.courseId).requiredElements ?? []);
    Object.assign(stored, { note: undefined, question: undefined, attachmentIds: [] }, judge(body), body);
    emit(`tenant:${c.var.me.school.id}`, 'reports.queue');
    return c.json(stored);
  })

  .post('/daily-reports/bulk-review', async (c) => {
    const { ids } = await bodyOf<{ ids: string[] }>(c, 'ids');
    const { me } = c.var;
    // A question is worth more than a tick in a list.
    const failed = ids.filter((id) => pending(me).some((one) => one.id === id && one.question));
    for (const id of ids) if (!failed.includes(id)) markReviewed(me, id);
    emit(`tenant:${me.school.id}`, 'reports.queue');
    return c.json({ reviewed: ids.length - failed.length, failed: failed.map((id) => ({ id, code: 'has_question' })) });
  })

  .post('/daily-reports/:reportId/review', (c) => {
    const { me } = c.var;
    const stored = markReviewed(me, c.req.param('reportId'));
    emit(`tenant:${me.school.id}`, 'reports.queue');
    return c.json(stored);
  })

  .get('/daily-reports/:reportId/attachments/:attachmentId', (c) => {
    const { me } = c.var;
    const readable = isStaff(me) ? reports(me.school) : mine(me);
    const { attachmentIds } = found(readable, c.req.param('reportId'));
    const id = c.req.param('attachmentId');
    if (!attachmentIds.includes(id)) throw new Problem(404, 'not_found');
    const seeded = SEEDED.get(id);
    return seeded ? sendSeeded(c, seeded) : sendFile(c, id);
  });
