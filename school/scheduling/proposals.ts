// Terms are agreed on by proposals, which go back and forth between the school and the student.

import type { ProposalFields } from '#/scheduling/proposals/api.ts';
import type {
  ProposalOutcome,
  CreatedProposal,
  TermProposal,
  TermProposalPage,
  TermProposalPreview,
} from '#/scheduling/proposals/types.ts';
import type { Term } from '#/scheduling/terms/types.ts';
import { bodyOf, emit, found, iso, newId, now, Problem, queryOf, routes } from '../base/index.ts';
import { notify } from '../notifications/notifications.ts';
import { isStaff, user, users, type User } from '../people/people.ts';
import { freeWindows } from './availability.ts';
import { addLesson, changeLesson, moveLesson } from './changes.ts';
import {
  checkTerm,
  clashes,
  hasStarted,
  isLate,
  LATE_WINDOW_HOURS,
  pendingOn,
  refuseClash,
  runs,
  visibleLesson,
  withFollowing,
} from './rules.ts';
import { planSeries } from './series.ts';
import { inWords, minutesBetween, overlap, plusDays, plusMinutes } from './time.ts';
import { closeProposal, timetable } from './timetable.ts';
import type { Lesson, Proposal } from './types.ts';
import { endingAfter, hasEnd, startingAt, startsOf } from './weekly.ts';

const COUNTER_LIMIT = 5;
const DAYS_TO_ANSWER = 3;
const MAX_SERIES_LESSONS = 8;

/**
 * Teachers and admins all speak for the school, so a proposal knows two sides and not two persons.
 */
const sideOf = (me: User) => (isStaff(me) ? 'SCHOOL' : 'STUDENT');

/**
 * Current times are looked up by lessonId alone. A request for a new lesson has none, so both stay
 * undefined, and the person sees only the proposed term.
 */
const toSent = (me: User, { scope: _scope, requestedLessonId: _requested, ...proposal }: Proposal): TermProposal => {
  const lesson = timetable(me.school).lessons.find(({ id }) => id === proposal.lessonId);
  return {
    ...proposal,
    currentStartsAt: lesson?.startsAt,
    currentEndsAt: lesson?.endsAt,
    canAnswer: proposal.status === 'PENDING' && proposal.awaitingSide === sideOf(me),
  };
};

const concerns = (me: User, proposal: Proposal) => runs(me, proposal) || proposal.studentId === me.id;

export const proposalsOf = (me: User): TermProposal[] =>
  timetable(me.school)
    .proposals.filter((one) => concerns(me, one))
    .map((one) => toSent(me, one));

/** An open proposal that the person may answer, or withdraw when it waits for the other side. */
function openProposal(me: User, id: string, mine: 'answer' | 'withdraw'): Proposal {
  // The search covers only proposals that concern the person, so somebody else's id is treated
  // like one that doesn't exist.
  const proposal = found(
    timetable(me.school).proposals.filter((one) => concerns(me, one)),
    id,
  );
  if (proposal.status !== 'PENDING') throw new Problem(409, 'illegal_state');
  // The awaited side may answer and the other may withdraw. Both comparisons must agree: a student
  // who tries to accept while the school is awaited gets false against true, and is refused.
  if ((proposal.awaitingSide === sideOf(me)) !== (mine === 'answer')) throw new Problem(409, 'not_your_turn');
  return proposal;
}

function notifySides(me: User, proposal: Proposal, type: string, subject: string) {
  const { id, instructorId, studentId, startsAt } = proposal;
  // A proposal points to its lesson in one of two ways: lessonId for an existing one,
  // requestedLessonId for the one that a booking request has put into the calendar.
  const lesson = timetable(me.school).lessons.find(
    (one) => one.id === proposal.lessonId || one.id === proposal.requestedLessonId,
  );
  const data = { proposalId: id, ...(lesson && { lessonId: lesson.id }) };
  const concerned = [instructorId, studentId];
  emit(
    [`tenant:${me.school.id}`, ...concerned.map((one) => `user:${one}` as const)],
    'term_proposals',
    { proposalId: id },
    id,
  );
  const body = startsAt ? `${me.fullName} · ${inWords(startsAt)}` : me.fullName;
  // Whoever acts gets no notification of their own doing, while the event above goes to both
  // sides, theirs included.
  for (const one of users) if (one !== me && concerned.includes(one.id)) notify(one, { type, subject, body, data });
}

/**
 * The search range is one minute long, so that only a window starting at the wanted time can be
 * found: for 10:00–10:45 it asks for 45 free minutes between 10:00 and 10:01.
 */
const isFree = (me: User, instructorId: string, { startsAt, endsAt }: Term) =>
  freeWindows(me, {
    instructorId,
    durationMinutes: minutesBetween(startsAt, endsAt),
    from: iso(Date.parse(startsAt)),
    to: plusMinutes(startsAt, 1),
  }).length > 0;

/** Oliwia takes whoever comes within her hours; Kacper decides for himself. */
const takesAll = (instructorId: string) => instructorId === user('oliwia').id;

/**
 * The order matters. Staff proposals and open choices always wait for the other side, and a late
 * change needs approval even from the teacher who otherwise takes requests at once.
 */
function outcomeOf(me: User, instructorId: string, term: Term | null, lesson?: Lesson): ProposalOutcome {
  if (isStaff(me) || !term) return 'APPROVAL';
  if (lesson && isLate(lesson)) return 'LATE_APPROVAL';
  return takesAll(instructorId) && isFree(me, instructorId, term) ? 'APPLIED' : 'APPROVAL';
}

/** Whether the student waits for an answer about another new lesson at that time. */
const hasAsked = (me: User, term: Term) =>
  timetable(me.school).lessons.some(
    (one) => one.status === 'PROPOSED' && one.studentId === me.id && overlap(one, term),
  );

/** What the request is about, and whether it may be made at all. */
function checkFields(me: User, { lessonId, newLesson, openChoice, ...fields }: ProposalFields) {
  // With an open choice the other side names the time, so there is no term to check, and the code
  // below has to cope with null.
  const term = openChoice ? null : checkTerm(fields);
  if (term && Date.parse(term.startsAt) <= now()) throw new Problem(400, 'bad_request');
  if (newLesson) {
    // Only students ask for a new lesson, and they must name its time; staff book directly through
    // the lesson routes.
    if (!term || isStaff(me)) throw new Problem(400, 'validation_error');
    if (!isFree(me, newLesson.instructorId, term)) throw new Problem(409, 'slot_not_open');
    if (hasAsked(me, term)) throw new Problem(409, 'proposal_already_pending');
    return { term, lesson: undefined, ...newLesson, studentId: me.id };
  }
  const lesson = visibleLesson(me, lessonId ?? '');
  // Group lessons have no studentId and are refused here, as there is no single student to agree
  // with.
  if (lesson.status !== 'SCHEDULED' || !lesson.studentId || hasStarted(lesson))
    throw new Problem(409, 'proposal_not_allowed');
  if (pendingOn(me, lesson)) throw new Problem(409, 'proposal_already_pending');
  // A late move must at least go to an open window. An earlier one isn't held to that here;
  // outcomeOf merely sends it to the teacher for approval.
  if (term && !isStaff(me) && isLate(lesson) && !isFree(me, lesson.instructorId, term))
    throw new Problem(409, 'slot_not_available');
  return { term, lesson, instructorId: lesson.instructorId, courseId: lesson.courseId, studentId: lesson.studentId };
}

/** The rule of a series that a request would make or move, by its first lesson. */
function seriesOf(me: User, { rrule, scope }: ProposalFields, term: Term | null, lesson?: Lesson) {
  // Gives an empty object unless a series is involved, so that spreading the result leaves a
  // single lesson's proposal without any rule.
  if (!term) return {};
  const rule = { dtStart: term.startsAt, durationMinutes: minutesBetween(term.startsAt, term.endsAt) };
  if (rrule) return { ...rule, rrule };
  if (scope !== 'FOLLOWING' || !lesson?.seriesId) return {};
  const series = found(timetable(me.school).series, lesson.seriesId);
  // The moved series must not grow. If it once had ten lessons and four are left, counting this
  // one, the new rule ends after four. A rule without an end stays endless.
  const moved = startingAt(series.rrule, term.startsAt);
  return {
    ...rule,
    rrule: hasEnd(moved) ? endingAfter(moved, withFollowing(me, lesson).length) : moved,
    seriesId: series.id,
    seriesFrom: lesson.startsAt,
  };
}

export function propose(me: User, fields: ProposalFields): CreatedProposal {
  const { term, lesson, ...about } = checkFields(me, fields);
  const outcome = outcomeOf(me, about.instructorId, term, lesson);
  const latest = plusDays(iso(), DAYS_TO_ANSWER);
  // An answer is due in three days, or by the start if that comes sooner: a lesson tomorrow
  // expires tomorrow, one next week in three days. For a move the present start counts, not the
  // proposed one.
  const start = lesson?.startsAt ?? term?.startsAt ?? latest;
  const mine = sideOf(me);
  const proposal: Proposal = {
    id: newId(),
    status: 'PENDING',
    ...about,
    ...term,
    ...seriesOf(me, fields, term, lesson),
    lessonId: lesson?.id,
    scope: fields.scope,
    openChoice: fields.openChoice ?? false,
    counterCount: 0,
    awaitingSide: mine === 'SCHOOL' ? 'STUDENT' : 'SCHOOL',
    proposedBySide: mine,
    createdAt: iso(),
    expiresAt: start < latest ? start : latest,
  };
  // The requested lesson stands in the calendar as PROPOSED while it waits. Since clashes looks
  // only at SCHEDULED lessons, it doesn't block the teacher's time for others.
  if (!lesson && term)
    proposal.requestedLessonId = addLesson(me, { ...about, ...term, status: 'PROPOSED' }, 'BOOKING').id;
  timetable(me.school).proposals.push(proposal);
  // An applied request goes through the same acceptance as an answered one, which also notifies
  // both sides; the message about a waiting proposal would be wrong then.
  if (outcome === 'APPLIED') acceptProposal(me, proposal);
  else notifySides(me, proposal, 'BOOKING_TERM_PROPOSED', 'Propozycja terminu czeka na odpowiedź');
  return {
    ...toSent(me, proposal),
    outcome,
    autoApplied: outcome === 'APPLIED',
    lateWindowHours: outcome === 'LATE_APPROVAL' ? LATE_WINDOW_HOURS : null,
  };
}

/** Puts the agreed term into the calendar. */
function acceptProposal(me: User, proposal: Proposal, force = false) {
  const { startsAt, endsAt, rrule, dtStart, durationMinutes, instructorId, courseId, studentId } = proposal;
  const all = timetable(me.school);
  // An open choice without a term has nulls here; as undefined they make checkTerm refuse it.
  const term = checkTerm({ startsAt: startsAt ?? undefined, endsAt: endsAt ?? undefined });
  if (proposal.requestedLessonId) {
    const requested = found(all.lessons, proposal.requestedLessonId);
    if (rrule && dtStart && durationMinutes) {
      // The placeholder gives way to the planned series, which brings its own lesson for that
      // first date; otherwise it would stand there twice.
      all.lessons = all.lessons.filter((one) => one !== requested);
      planSeries(me, { rrule, dtStart, durationMinutes }, { instructorId, courseId, studentId });
    } else {
      // The time was free when it was asked for, but may have been booked since. Staff can insist
      // with force.
      refuseClash(me, clashes(me, instructorId, term), force);
      changeLesson(me, requested, { ...term, status: 'SCHEDULED' });
    }
  } else {
    const lesson = found(all.lessons, proposal.lessonId ?? '');
    moveLesson(me, lesson, term, { force, following: proposal.scope === 'FOLLOWING', type: 'PROPOSAL_ACCEPTED' });
  }
  // Comes after the calendar change, so that a term refused for a clash is never recorded as
  // accepted, and the answer can be repeated with force.
  Object.assign(proposal, { status: 'ACCEPTED', decidedAt: iso() });
  notifySides(me, proposal, 'TERM_CHANGED', 'Termin uzgodniony');
}

function counterWith(me: User, proposal: Proposal, term: Term) {
  // A counter-proposal carries only a start and an end, which would no longer fit the stored rule
  // of a series.
  if (proposal.rrule) throw new Problem(409, 'illegal_state');
  // Counts 0 to 4 pass and become 1 to 5; the sixth attempt finds 5 and is refused.
  if ((proposal.counterCount ?? 0) >= COUNTER_LIMIT) throw new Problem(409, 'counter_limit_exceeded');
  if (Date.parse(term.startsAt) <= now()) throw new Problem(400, 'bad_request');
  // The new values are all read before Object.assign writes any of them, so the two sides really
  // swap, and the next answer is up to the one who proposed before.
  Object.assign(proposal, {
    ...term,
    counterCount: (proposal.counterCount ?? 0) + 1,
    proposedBySide: proposal.awaitingSide,
    awaitingSide: proposal.proposedBySide,
    decidedAt: iso(),
  });
  const requested = timetable(me.school).lessons.find(({ id }) => id === proposal.requestedLessonId);
  // Keeps the placeholder in the calendar at the time now under discussion. A proposal to move an
  // existing lesson has none, and that lesson stays put until acceptance.
  if (requested) changeLesson(me, requested, term);
  notifySides(me, proposal, 'BOOKING_TERM_COUNTERED', 'Inny termin do decyzji');
}

function endProposal(me: User, proposal: Proposal, status: 'REJECTED' | 'WITHDRAWN') {
  closeProposal(timetable(me.school), proposal, status);
  proposal.decidedAt = iso();
  const subject = status === 'REJECTED' ? 'Propozycja terminu odrzucona' : 'Propozycja terminu wycofana';
  notifySides(me, proposal, `BOOKING_TERM_${status}`, subject);
}

function preview(me: User, fields: ProposalFields): TermProposalPreview {
  // Runs the same checks as propose and throws the same refusals, but stores nothing, so a preview
  // can be repeated freely.
  const { term, lesson, instructorId } = checkFields(me, fields);
  const outcome = outcomeOf(me, instructorId, term, lesson);
  if (!term || !fields.rrule) return { outcome, clashes: [] };
  const length = minutesBetween(term.startsAt, term.endsAt);
  // Each start of the rule gets the length of the first lesson, and each of these terms is then
  // held against the teacher's calendar by itself.
  const terms = startsOf(fields.rrule, term.startsAt).map((startsAt) => ({
    startsAt,
    endsAt: plusMinutes(startsAt, length),
  }));
  return {
    outcome,
    occurrenceCount: terms.length,
    maxOccurrences: MAX_SERIES_LESSONS,
    clashes: terms.filter((one) => clashes(me, instructorId, one).length > 0),
  };
}

export const proposalRoutes = routes()
  .get('/term-proposals', (c) => {
    // The status filter narrows only the items. The count of those awaiting an answer is taken
    // from all proposals, so it stays the same whichever list is open.
    const { status } = queryOf(c, 'status');
    const mine = proposalsOf(c.var.me);
    return c.json({
      items: mine.filter((one) => !status || one.status === status),
      awaitingMe: mine.filter(({ canAnswer }) => canAnswer).length,
    } satisfies TermProposalPage);
  })

  .post('/term-proposals', async (c) => c.json(propose(c.var.me, await bodyOf<ProposalFields>(c, 'openChoice')), 201))

  .post('/term-proposals/preview', async (c) =>
    c.json(preview(c.var.me, await bodyOf<ProposalFields>(c, 'openChoice'))),
  )

  .post('/term-proposals/:proposalId/counter', async (c) => {
    const proposal = openProposal(c.var.me, c.req.param('proposalId'), 'answer');
    counterWith(c.var.me, proposal, checkTerm(await c.req.json<Term>()));
    return c.json(toSent(c.var.me, proposal));
  })

  .post('/term-proposals/:proposalId/accept', async (c) => {
    const proposal = openProposal(c.var.me, c.req.param('proposalId'), 'answer');
    // An open choice can't be accepted before somebody has named a time. The awaited side counters
    // with a term first, and then the other side can accept that.
    if (!proposal.startsAt) throw new Problem(409, 'illegal_state');
    acceptProposal(c.var.me, proposal, (await bodyOf<{ force: boolean }>(c, 'force')).force);
    return c.json(toSent(c.var.me, proposal));
  })

  .post('/term-proposals/:proposalId/reject', (c) => {
    const proposal = openProposal(c.var.me, c.req.param('proposalId'), 'answer');
    endProposal(c.var.me, proposal, 'REJECTED');
    return c.json(toSent(c.var.me, proposal));
  })

  .post('/term-proposals/:proposalId/withdraw', (c) => {
    // Here the turn is reversed: the side that made the latest offer takes it back while the other
    // has yet to answer.
    const proposal = openProposal(c.var.me, c.req.param('proposalId'), 'withdraw');
    endProposal(c.var.me, proposal, 'WITHDRAWN');
    return c.json(toSent(c.var.me, proposal));
  });
