// How an interactive lesson goes: each part is read, then asked about; a mistake brings a similar question; the final
// questions decide.

import type { SentSummary } from '#/learning/sessions/queries.ts';
import type { AnswerResult, FragmentProgress, ItemRole, SessionItem } from '#/learning/sessions/types.ts';
import { at, found, Problem } from '../../base/index.ts';
import { lessonsOf, type Lesson } from '../../courses/lessons.ts';
import type { User } from '../../people/people.ts';
import { practisedBy } from '../progress.ts';
import { questionsOf } from '../questions/index.ts';
import { toItem, type Session } from '../sessions/records.ts';
import { contentOf, fragmentId, planOf } from './plan.ts';

/**
 * With two final questions both must be right, since one gives 50; with three, two are enough, at
 * 67.
 */
const PASS_PERCENT = 60;
const REMEMBERED = 0.94;
const HALF_FORGOTTEN = 0.58;

const lessonOfSession = ({ courseId, lessonId = '' }: Session) => found(lessonsOf(courseId), lessonId);

/**
 * A question without an answer counts as right here, so whoever needs real answers must check
 * `answer` as well, as `outcomeOf` does for the quiz.
 */
const isRight = ({ answer }: SessionItem) => answer?.result !== 'WRONG' && answer?.result !== 'UNKNOWN';

/** `place` is that of the question among those of its lesson, `part` the fragment that it is about. */
type Asked = { place: number; role: ItemRole; part: number };

/**
 * `place` must exist among the lesson's questions. A hint is on offer only if the plan has one for
 * that place.
 */
const toAsk = (lesson: Lesson, { place, role, part }: Asked, position: number): SessionItem => ({
  ...toItem(questionsOf(lesson.key)[place]!, position),
  role,
  fragmentId: fragmentId(lesson, part),
  hintAvailable: planOf(lesson).hints?.[place] !== undefined,
});

/**
 * The way back from a session's item to its index in the plan. It gives -1 for an unknown
 * question, under which no hint or reason is found.
 */
const placeOf = (lesson: Lesson, { questionId }: SessionItem) =>
  questionsOf(lesson.key).findIndex(({ id }) => id === questionId);

/** What a session of it begins with. */
export function lessonToPlay(lesson: Lesson): Pick<Session, 'items' | 'interactive'> {
  const { fragments, check } = planOf(lesson);
  // The parts' questions come first and the final ones last. A part whose plan asks nothing adds
  // no question.
  const asked: Asked[] = [
    ...fragments.flatMap(({ asks: place }, part) =>
      place === undefined ? [] : [{ place, role: 'IN_LESSON' as const, part }],
    ),
    ...check.map((place) => ({ place, role: 'CHECK' as const, part: 0 })),
  ];
  // Each position equals the index in `items`; `leadOn` keeps to this when it adds a question at
  // the end.
  return {
    items: asked.map((one, position) => toAsk(lesson, one, position)),
    interactive: {
      fragments: contentOf(lesson).fragments.map(({ id, bodyHash }) => ({
        fragmentId: id,
        status: 'PENDING',
        expectedBodyHash: bodyHash,
      })),
    },
  };
}

/**
 * Final questions are left out, so they never hold a part back.
 */
const isOpenIn = ({ items }: Session, { fragmentId: id }: FragmentProgress) =>
  items.some((item) => item.fragmentId === id && item.role !== 'CHECK' && !item.answer);

/** Whoever has read a part, and has nothing left to answer there, has passed it. */
export function screensDone(session: Session, id: string): void {
  const fragment = session.interactive?.fragments.find((one) => one.fragmentId === id);
  if (!fragment) throw new Problem(404, 'not_found');
  if (fragment.status === 'PASSED') throw new Problem(409, 'fragment_passed');
  // A part without questions is passed as soon as it is read.
  fragment.status = isOpenIn(session, fragment) ? 'SCREENS_DONE' : 'PASSED';
}

/** What there is to say of each option. */
function reasonsFor(lesson: Lesson, item: SessionItem): Pick<AnswerResult, 'optionRationales'> {
  const reasons = planOf(lesson).reasons?.[placeOf(lesson, item)];
  if (!reasons) return {};
  return { optionRationales: Object.fromEntries(item.view.options!.map(({ id }, option) => [id, reasons[option]!])) };
}

/** Where a response leads: on, or back to the place that explains it and to one more question. */
export function leadOn(session: Session, item: SessionItem): Partial<AnswerResult> {
  // The answer must already be on the item when this is called, because `isRight` and `isOpenIn`
  // both read it there.
  const lesson = lessonOfSession(session);
  const part = planOf(lesson).fragments.findIndex((_, index) => fragmentId(lesson, index) === item.fragmentId);
  const fragment = session.interactive?.fragments[part];
  const planned = planOf(lesson).fragments[part];
  // Final questions lead nowhere: they bring only the reasons for their options, if the plan has
  // any.
  if (item.role === 'CHECK' || !fragment || !planned) return reasonsFor(lesson, item);
  if (isRight(item)) {
    if (!isOpenIn(session, fragment)) fragment.status = 'PASSED';
    return {};
  }
  const { similar, explains, quote } = planned;
  const back = { returnTo: { fragmentId: fragment.fragmentId, anchorId: explains }, supportQuote: quote };
  // A mistake in the similar question brings no other, so each part asks for at most one more.
  if (similar === undefined || item.role === 'SIMILAR') return back;
  // The length before the push is the next free position: with four items the new one gets 4.
  const next = toAsk(lesson, { place: similar, role: 'SIMILAR', part }, session.items.length);
  session.items.push(next);
  return { ...back, next: { position: next.position } };
}

const HINT_POINTS = 5;
/**
 * Remembers the item objects themselves, so a session must keep the same objects; a copy of an
 * item would lose the cost of its hint. Being weak, it does not keep the items of dropped sessions
 * alive.
 */
const hinted = new WeakSet<SessionItem>();

/** What a hint costs. */
export const pointsOff = (item: SessionItem) => (hinted.has(item) ? HINT_POINTS : 0);

export function hintFor(session: Session, position: number): string {
  const item = session.items.find((one) => one.position === position);
  const lesson = lessonOfSession(session);
  const hint = item && planOf(lesson).hints?.[placeOf(lesson, item)];
  // One answer for every case: no such question, no hint planned, already answered, or hint
  // already taken.
  if (!hint || item.answer || !item.hintAvailable) throw new Problem(409, 'hint_unavailable');
  item.hintAvailable = false;
  hinted.add(item);
  return hint;
}

/**
 * Besides reporting the result it changes the student's record: a pass marks the lesson as
 * finished, while a fail leaves an earlier mark alone.
 */
export function outcomeOf(me: User, session: Session): Pick<SentSummary, 'quiz' | 'interactive'> {
  const checks = session.items.filter(({ role }) => role === 'CHECK');
  // `item.answer` is needed, or skipped questions would count as right.
  const right = checks.filter((item) => item.answer && isRight(item));
  // A lesson without final questions scores 100 and so is passed. Two right out of three give 67.
  const scorePercent = checks.length > 0 ? Math.round((100 * right.length) / checks.length) : 100;
  const passed = scorePercent >= PASS_PERCENT;
  if (passed) practisedBy(me, lessonOfSession(session)).finished = true;
  // Holds the parts with a wrong or unknown answer. One mistake is enough, even if the similar
  // question then went well; skipped questions do not count.
  const missed = new Set(session.items.filter((item) => !isRight(item)).map((item) => item.fragmentId));
  return {
    quiz: { scorePercent, passed, passPercent: PASS_PERCENT, lessonCompleted: passed },
    interactive: {
      fragments: (session.interactive?.fragments ?? []).map(({ fragmentId: id }) => ({
        fragmentId: id,
        retrievability: missed.has(id) ? HALF_FORGOTTEN : REMEMBERED,
      })),
      weakestDueAt: at(3, '12:00'),
    },
  };
}
