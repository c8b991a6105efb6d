// Students' short accounts of their days, and what their teachers say of them.
import type { DailyReport, ReportBody, ReportSettings } from '../../src/learning/report/types.ts';
import { at, bodyOf, found, idOf, newId, now, perSchool, Problem, routes, sendFile } from '../base/index.ts';
import { courseIds } from '../directory.ts';
import { isStaff, user, type User } from '../people.ts';
import { sowa } from '../schools.ts';

export type StoredReport = DailyReport & { studentId: string; courseId: string };

const assignmentId = idOf('assignment/daily-report');

const settingsOf = (courseId: string): ReportSettings =>
  courseId === courseIds.matematyka
    ? { enabled: true, assignmentId, requiredElements: ['CHIPS'], reminderTime: '19:00' }
    : { enabled: false };

/** The date of some day from today, where the school is. */
const dayOf = (days: number) => new Date(at(days, '12:00')).toLocaleDateString('sv-SE', { timeZone: 'Europe/Warsaw' });

const report = (student: User, days: number, fields: Partial<DailyReport>): StoredReport => ({
  id: idOf(`report/${student.id}/${days}`),
  studentId: student.id,
  courseId: courseIds.matematyka,
  reportDate: dayOf(-days),
  chips: null,
  attachmentIds: [],
  review: null,
  ...fields,
});

export const reports = perSchool<StoredReport[]>((school) => {
  if (school !== sowa) return [];
  const zofia = user('zofia');
  return [
    report(zofia, 1, {
      chips: { planDone: true, minutes: 30, difficulty: 'OK', stuck: false },
      note: 'Pierwiastki już nie gryzą. Zrobiłam też dwa zadania z gwiazdką.',
      review: { comment: 'Te z gwiazdką robią wrażenie!' },
    }),
    report(zofia, 2, {
      chips: { planDone: false, minutes: 15, difficulty: 'HARD', stuck: true },
      note: 'Utknęłam na usuwaniu niewymierności.',
      question: 'Czy zawsze trzeba mnożyć przez ten sam pierwiastek?',
    }),
  ];
});

const mine = (me: User) => reports(me.school).filter(({ studentId }) => studentId === me.id);
const isToday = (date: string) => date === new Date(now()).toLocaleDateString('sv-SE', { timeZone: 'Europe/Warsaw' });

/** Refuses what the course doesn't take. */
function check({ chips, note, question, attachmentIds = [], reportDate }: ReportBody, required: readonly string[]) {
  if (!isToday(reportDate)) throw new Problem(422, 'report_date_out_of_window');
  const has = { CHIPS: Object.keys(chips).length > 0, NOTE: Boolean(note), ATTACHMENT: attachmentIds.length > 0 };
  if (!Object.values(has).includes(true) && !question) throw new Problem(422, 'report_empty');
  if (required.some((element) => !has[element as keyof typeof has])) throw new Problem(422, 'report_element_required');
}

export const reportRoutes = routes()
  .get('/courses/:courseId/daily-report', (c) => c.json(settingsOf(c.req.param('courseId'))))

  .get('/daily-reports/prefill', (c) => {
    const courseId = c.req.query('courseId') ?? '';
    return c.json({
      assignmentId: settingsOf(courseId).assignmentId,
      suggestedChips: { minutes: 15 },
      evidence: { sessions: 1, answers: 12, correct: 10 },
    });
  })

  .get('/daily-reports', (c) => {
    const courseId = c.req.query('courseId');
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
    const created: StoredReport = {
      id: newId(),
      studentId: me.id,
      courseId: courseIds.matematyka,
      attachmentIds: [],
      review: null,
      ...body,
    };
    reports(me.school).push(created);
    return c.json(created, 201);
  })

  .put('/daily-reports/:reportId', async (c) => {
    const stored = found(mine(c.var.me), c.req.param('reportId'));
    if (stored.review) throw new Problem(409, 'report_reviewed');
    const { assignmentId: _, ...body } = await bodyOf<ReportBody>(c, 'reportDate', 'chips');
    check({ assignmentId, ...body }, settingsOf(stored.courseId).requiredElements ?? []);
    Object.assign(stored, { note: undefined, question: undefined, attachmentIds: [] }, body);
    return c.json(stored);
  })

  .get('/daily-reports/:reportId/attachments/:attachmentId', (c) => {
    const { me } = c.var;
    const readable = isStaff(me) ? reports(me.school) : mine(me);
    const { attachmentIds } = found(readable, c.req.param('reportId'));
    const id = c.req.param('attachmentId');
    if (!attachmentIds.includes(id)) throw new Problem(404, 'not_found');
    return sendFile(c, id);
  });
