// What a student sees first every day, against the demo school, without a screen.

import { environmentManager, focusManager } from '@tanstack/react-query';
import { act, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { schoolTime } from '#/api/school-time';
import { useNow } from '#/platform/clock';
import { useEventStream } from '#/session/event-stream';
import { courseIds } from '../../school/courses/courses.ts';
import { lessonOf } from '../../school/courses/lessons.ts';
import { user } from '../../school/people/people.ts';
import { be, client, onScreen, school } from '../../test/school';
import { useMyPracticeCourses } from './course/queries';
import { useLearnTabBadge, useHomework, useSubmitWork } from './homework/queries';
import { mainAction } from './path/next';
import { useLearningPath } from './path/queries';
import { useFinishLesson } from './practice/queries';
import { useReminder } from './reminder/queries';
import { useMyTests } from './tests/queries';

// The event stream gets its address from the school's own origin. Only the first "http" is
// replaced, so an https origin turns into a wss one.
vi.mock('#/session/env', () => ({ realtimeUrl: (origin: string) => `${origin.replace('http', 'ws')}/ws` }));

const { control } = school;
// The tests share one school and change it through control, with failures and a moved clock, so it
// is reset after each of them, even one that failed.
afterEach(() => control.reset());
// Has to run before onScreen. The coverage events below are sent on the channel of the same
// student.
beforeEach(() => be('zofia'));

// The test itself asks for no new read after finishing. The move from 'finish' on the first lesson
// to 'note' on the second has to come from what useFinishLesson sets off.
test('a finished lesson opens the next one, and that is what comes next', async () => {
  const screen = onScreen(() => {
    const { overview, path, ready } = useLearningPath(courseIds.python, true, true);
    return { ready, next: mainAction(overview.data, path), finish: useFinishLesson(courseIds.python) };
  });
  const [loops, lists] = [lessonOf('petle'), lessonOf('listy')];
  await waitFor(() =>
    expect(screen.current).toMatchObject({ ready: true, next: { step: 'finish', lessonId: loops.id } }),
  );
  await act(() => screen.current.finish.mutateAsync(loops.id));
  await waitFor(() => expect(screen.current.next).toMatchObject({ step: 'note', lessonId: lists.id }));
});

/**
 * Paths of the requests so far, in the order in which control lists them. The socket's own path is
 * left out, or a connection made in the middle of a count would pass for a read.
 */
const reads = async () => (await control.requests()).map(({ path }) => path).filter((path) => path !== '/ws');

test('a burst of coverage events reads everything about that course again, once', async () => {
  // Both courses are on screen, yet only one is named in the events. The expected list therefore
  // also shows that the modules of the other one are left alone.
  const screen = onScreen(() => {
    useEventStream();
    return [useLearningPath(courseIds.matematyka), useLearningPath(courseIds.python)].map((path) => path.ready);
  });
  await waitFor(() => expect(screen.current).toEqual([true, true]));
  // Taken once, outside the retries. An unheard burst adds no reads, so the slice still begins
  // with the first read that a heard burst causes.
  const before = (await reads()).length;
  // Until the live connection stands, a burst goes unheard and is repeated.
  await vi.waitFor(
    async () => {
      // The gaps of 80 ms make the three events one burst, and the last 500 ms let the reads go
      // out before they are counted. One attempt takes about 660 ms, so the 4000 ms allow several.
      for (const pauseMs of [80, 80, 500]) {
        control.emit(`user:${user('zofia').id}`, 'coverage', { courseId: courseIds.matematyka });
        await new Promise((done) => setTimeout(done, pauseMs));
      }
      // Each path stands here once, so a separate round of reads for each of the three events
      // would fail. Sorting makes the order of the requests irrelevant.
      expect((await reads()).slice(before).sort()).toEqual([
        `/courses/${courseIds.matematyka}/modules`,
        '/practice/me',
        '/topic-coverage/entries',
        '/topic-coverage/tree',
      ]);
    },
    { timeout: 4000 },
  );
});

test('a path whose coverage failed stays on screen while the coverage is read again', async () => {
  control.fail({ path: '/topic-coverage/tree', status: 500 });
  // Collects ready from each render. A short fall back to false between two renders would escape
  // waitFor, which looks only at the latest result.
  const shown: boolean[] = [];
  const screen = onScreen(() => {
    const learning = useLearningPath(courseIds.matematyka);
    shown.push(learning.ready);
    return learning;
  });
  await waitFor(() => expect(screen.current).toMatchObject({ ready: true, path: { byClasses: false } }));
  await act(() => screen.current.coverage.refetch());
  await waitFor(() => expect(screen.current.path.byClasses).toBe(true));
  // The false values of the first load are cut off: [false, true, true] passes as [true, true],
  // while [false, true, false, true] fails. indexOf finds a true here, because the wait above has
  // seen one.
  expect(shown.slice(shown.indexOf(true))).not.toContain(false);
});

test('a hand-in whose reply is lost is found, stored once, and leaves the list of open tasks', async () => {
  const screen = onScreen(() => ({
    badge: useLearnTabBadge(true),
    homework: useHomework(courseIds.matematyka),
    submit: useSubmitWork(),
  }));
  // Equals the items below that still ask for work: one returned, one overdue and three to do.
  // Submitted, graded and closed ones don't count.
  await waitFor(() => expect(screen.current.badge).toBe(5));
  const { items } = screen.current.homework;
  expect(items.map(({ state }) => state)).toEqual([
    'returned',
    'overdue',
    'todo',
    'todo',
    'todo',
    'submitted',
    'graded',
    'closed',
  ]);

  // Index 1 is the overdue task, as the list of states has just shown. Handing it in takes the
  // badge from 5 to 4.
  const { id: assignmentId } = items[1]!.assignment;
  const content = 'Trzydzieści cztery metry, a z bramką trzydzieści pięć.';
  // The work arrives and is stored, but the replies to two POSTs are lost. submit must still
  // resolve, and the single stored entry at the end shows that trying again made no second one.
  control.fail({ path: '/submissions', method: 'POST', cut: 'after', times: 2 });
  const handIn = { courseId: courseIds.matematyka, assignmentId, content, attachmentIds: [] };
  await act(() => screen.current.submit(handIn, null));
  await waitFor(() => expect(screen.current.badge).toBe(4));
  expect(screen.current.homework.submissions.filter((one) => one.assignmentId === assignmentId)).toHaveLength(1);
});

test('returned work that is handed in again as it was is stored anew, also after a lost reply', async () => {
  const screen = onScreen(() => ({ homework: useHomework(courseIds.matematyka), submit: useSubmitWork() }));
  await waitFor(() => expect(screen.current.homework.isKnown).toBe(true));
  const { id: assignmentId } = screen.current.homework.items[1]!.assignment;
  const handIn = { courseId: courseIds.matematyka, assignmentId, content: '34 m', attachmentIds: [] };
  const stored = () => screen.current.homework.submissions.filter((one) => one.assignmentId === assignmentId);

  control.fail({ path: '/submissions', method: 'POST', cut: 'after', times: 2 });
  // The reads that could find the stored work fail as well, so this time submit can't tell what
  // happened and has to reject.
  control.fail({ path: '/submissions', method: 'GET', status: 503, times: 2 });
  // The caller gets the error of the lost reply, status 0, and not the 503 of the reads.
  await act(() => expect(screen.current.submit(handIn, null)).rejects.toMatchObject({ status: 0 }));
  // Reads again on each attempt, as a failure set above may still be waiting to be used up. The
  // one entry proves that the rejected hand-in was stored after all.
  await waitFor(async () => {
    await screen.current.homework.refetch();
    expect(stored()).toHaveLength(1);
  });
  const { id } = stored()[0]!;
  await school.call('kacper', `/submissions/${id}/return`, { comment: 'A bramka?' });
  // The content is the same as before, so a match on content alone would take the returned work
  // for this one. The id of the earlier work tells them apart, and two entries are expected.
  await act(() => screen.current.submit(handIn, id));
  await waitFor(() => expect(stored()).toHaveLength(2));
});

test('neither a late read nor a lost reply brings back the reminder as it was', async () => {
  const screen = onScreen(useReminder);
  await waitFor(() => expect(screen.current).toMatchObject({ isReady: true, reminder: { enabled: true } }));
  // Taken before the spy replaces it. A call through the spy would count as a second one, and
  // toHaveBeenCalledOnce would fail.
  const { fetch } = globalThis;
  // The school answers at once, but the reply is held for 500 ms and so carries the reminder as it
  // was before the save.
  const late = vi.spyOn(globalThis, 'fetch').mockImplementationOnce(async (...request) => {
    const reply = await fetch(...request);
    await new Promise((done) => setTimeout(done, 500));
    return reply;
  });
  screen.current.refetch();
  await vi.waitFor(() => expect(late).toHaveBeenCalledOnce());
  // Gives the school time to answer the held read from the old state. The save follows at about
  // 100 ms, the old reply lands at about 500, and the check comes after 700.
  await new Promise((done) => setTimeout(done, 100));
  await act(() => screen.current.save(false, '18:00'));
  await act(() => new Promise((done) => setTimeout(done, 600)));
  expect(screen.current.reminder.enabled).toBe(false);

  control.fail({ path: '/practice/me/reminder', method: 'PUT', cut: 'after', times: 2 });
  await act(() => screen.current.save(true, '18:00'));
  await waitFor(() => expect(screen.current).toMatchObject({ reminder: { enabled: true }, error: null }));
});

test('a student of several courses starts in the one with live lessons, and sees its tests with their own results', async () => {
  const screen = onScreen(() => {
    const mine = useMyPracticeCourses();
    // Draws anew, as the tab does.
    useNow(500);
    return { mine, tests: useMyTests(mine.courseId) };
  });
  // Looked at before the first answer, when no course is chosen yet and useMyTests is given null.
  expect(screen.current.mine).toMatchObject({ isLoading: true, isError: false, courseId: null });
  // every is also true for an empty list, so this wait proves something only together with the
  // next one, which asks for five tests.
  await waitFor(() => expect(screen.current.tests.items.every(({ my }) => my)).toBe(true));
  await waitFor(() => expect(screen.current.tests.items).toHaveLength(5));
  expect(screen.current.mine).toMatchObject({
    courseId: courseIds.matematyka,
    courses: [
      { title: 'Matematyka bez łez – klasa 8' },
      { title: 'Przyroda pod lupą' },
      { title: 'Python od zera do węża' },
      { status: 'ARCHIVED' },
    ],
    isLoading: false,
  });
  await waitFor(() =>
    expect(screen.current.tests.items.map(({ my }) => my)).toMatchObject([
      { best: { scorePct: 83, passed: true }, canStart: false },
      { canStart: true, reason: null },
      { canStart: true },
      { canStart: true },
      { canStart: false, reason: expect.stringContaining('otworzy się') },
    ]),
  );

  // Here nothing is read again by itself, unless it is told that this is no server.
  environmentManager.setIsServer(() => false);
  // A function, because items has to be read from the latest render. The opening time is kept
  // apart, since both rounds below set the clock by it.
  const last = () => screen.current.tests.items[4]!;
  const opensAt = Date.parse(last().test.opensAt!);
  // In the first round the screen stays in focus while the test opens. In the second it is away,
  // and has to catch up on return.
  for (const isAway of [false, true]) {
    // Goes back to one second before the opening and reads again, since the first round ends with
    // canStart true.
    control.setClock(opensAt - 1000);
    await act(() => client.refetchQueries());
    await waitFor(() => expect(last().my?.canStart).toBe(false));
    focusManager.setFocused(!isAway);
    if (isAway) await vi.waitFor(() => expect(schoolTime()).toBeGreaterThan(opensAt + 2000), 5000);
    // Changes nothing in the first round, where the focus was never lost, so there the opening
    // must be noticed without it.
    act(() => focusManager.setFocused(true));
    await waitFor(() => expect(last().my?.canStart).toBe(true));
  }
});
