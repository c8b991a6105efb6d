/*
 * Runs the inbox with its real hooks and texts over a mocked proposals API, so each test covers
 * the whole way from a press to the call, the reply and what is then on the screen. The proposals
 * are built from one default with a few fields changed, and the clock starts at 13:00 on 1 March
 * 2027, which decides what counts as past. The query client, the viewer and the notices are shared
 * by all tests: the hooks below reset the first two, while tests that look at notices dismiss old
 * ones themselves.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { render, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ApiError } from '#/api/problems';
import { notices } from '#/ui/notices';
import { ThemeProvider } from '#/ui/theme';
import { acceptTermProposal, listTermProposalsPage, rejectTermProposal } from '../proposals/api';
import type { TermProposal } from '../proposals/types';
import { InboxBody } from './InboxBody';

vi.mock('../proposals/api');
vi.mock('#/platform/uuid', () => ({ uuid: () => 'key' }));
/**
 * Lifted together with the mock factories that read it. `beforeEach` puts the staff member back
 * after a test that signs in a student.
 */
const viewer = vi.hoisted(() => ({ uid: 'kacper', isStaff: true }));
vi.mock('#/session/auth', () => ({ useAuth: () => ({ user: viewer }) }));
vi.mock('#/session/people/directory', () => ({
  useUserDirectory: () => ({ name: (id: string) => `Osoba ${id}` }),
}));

/**
 * Months count from zero, so `at(2, 16)` is 2 March at 16:00. The date is built in local time,
 * which lets the expected hours hold in whatever time zone the tests run.
 */
const at = (day: number, hour: number) => new Date(2027, 2, day, hour).toISOString();
/**
 * By default a student asks the school for a lesson with kacper on 2 March from 16:00 to 17:00,
 * and the viewer may answer.
 */
const proposal = (fields: Partial<TermProposal>): TermProposal => ({
  id: 'p',
  status: 'PENDING',
  awaitingSide: 'SCHOOL',
  proposedBySide: 'STUDENT',
  canAnswer: true,
  openChoice: false,
  instructorId: 'kacper',
  studentId: 'zofia',
  startsAt: at(2, 16),
  endsAt: at(2, 17),
  createdAt: at(1, 10),
  ...fields,
});
const request = proposal({ id: 'request', studentId: 'hania' });
/**
 * Created two hours after the others, which is what should put it on top. Its current term is what
 * makes it a change and not a new lesson.
 */
const move = proposal({ id: 'move', currentStartsAt: at(1, 16), createdAt: at(1, 12) });
/**
 * The teacher left the choice of a term to the student, so there is no proposed term, only the
 * current one. It waits for the other side and belongs to oliwia, which brings out the line naming
 * the teacher.
 */
const choice = proposal({
  id: 'choice',
  openChoice: true,
  counterCount: 0,
  canAnswer: false,
  awaitingSide: 'STUDENT',
  instructorId: 'oliwia',
  startsAt: null,
  endsAt: null,
  currentStartsAt: at(4, 9),
  currentEndsAt: at(4, 10),
});
/**
 * The series is read from `dtStart` and the duration, not from the default `startsAt`: 15:00 and
 * 45 minutes give 15:00–15:45.
 */
const series = proposal({ id: 'series', rrule: 'FREQ=WEEKLY;COUNT=8', dtStart: at(3, 15), durationMinutes: 45 });

/**
 * The reply names the student whose lesson is in the way. Staff should see that name and a student
 * should not, and both cases are tested with it.
 */
const takenBy = (studentName: string) =>
  new ApiError('x', 409, {
    code: 'time_conflict',
    conflicts: [{ studentName, startsAt: at(2, 16), endsAt: at(2, 17) }],
  });

/**
 * Retries are off so that a rejected load shows its error at once. The client outlives each test,
 * hence the `clear` in `afterEach`.
 */
const client = new QueryClient({ defaultOptions: { queries: { retry: false } } });
const person = userEvent.setup();
/**
 * Counts just the proposals that the viewer can answer: `pageOf(choice, request)` gives 1.
 */
const pageOf = (...items: TermProposal[]) => ({ items, awaitingMe: items.filter((one) => one.canAnswer).length });

function show() {
  render(
    <QueryClientProvider client={client}>
      <ThemeProvider>
        <InboxBody enabled />
      </ThemeProvider>
    </QueryClientProvider>,
  );
}
/** A button is called by its word and, where there are several such, by whom it is about. */
const press = (name: string) => person.click(screen.getByRole('button', { name: new RegExp(`^${name}`) }));

beforeEach(() => {
  // Without fake timers this replaces only the date. Timeouts go on running for real, which
  // `findBy…` and `waitFor` need.
  vi.setSystemTime(at(1, 13));
  Object.assign(viewer, { uid: 'kacper', isStaff: true });
});
afterEach(() => {
  vi.useRealTimers();
  client.clear();
  // Also drops replies queued with the `…Once` variants that a test didn't use up, which would
  // otherwise answer a call in the next one.
  vi.resetAllMocks();
});

test('a failed load offers to try again and does not say that nothing waits', async () => {
  vi.mocked(listTermProposalsPage).mockRejectedValueOnce(new ApiError('x', 0)).mockResolvedValue(pageOf());
  show();
  await screen.findByRole('alert');
  // An empty list and a failed one both have no cards, so the text must depend on data having
  // arrived.
  expect(screen.queryByText('Nic nie czeka na Twoją decyzję.')).toBeNull();
  await press('Spróbuj ponownie');
  await screen.findByText('Nic nie czeka na Twoją decyzję.');
});

test('what waits for the viewer comes first, the newest above', async () => {
  // The page arrives neither grouped nor sorted, so the expected order has to come from the inbox
  // itself. `request` and `series` were created at the same moment and keep the order of the page.
  vi.mocked(listTermProposalsPage).mockResolvedValue(pageOf(choice, request, series, move));
  show();
  await screen.findByText('Osoba hania');
  // react-native-web gives each text element `dir="auto"`, which makes this a list of all texts in
  // reading order. No-break spaces become plain ones and U+FEFF is dropped, so that the expected
  // strings can be typed normally.
  const texts = [...document.querySelectorAll('[dir="auto"]')].map((text) =>
    text.textContent?.replaceAll('\u00a0', ' ').replaceAll('\ufeff', ''),
  );
  // Splits in front of each name or the second heading and keeps that word in the piece.
  // "Prowadzi: Osoba oliwia" stays whole, because no " / " stands directly before its "Osoba".
  expect(texts.join(' / ').split(/ \/ (?=Osoba|Czekają)/)).toEqual([
    'Do decyzji',
    'Osoba zofia / zmiana terminu / Prośba o zmianę terminu / wt 2 mar · 16:00–17:00 / Obecny termin: pon 1 mar, 16:00 / Czeka na Twoją decyzję · pon 1 mar / Odrzuć / Inny termin / Zaakceptuj',
    'Osoba hania / termin / Prośba o lekcję / wt 2 mar · 16:00–17:00 / Czeka na Twoją decyzję · pon 1 mar / Odrzuć / Inny termin / Zaakceptuj',
    'Osoba zofia / zmiana cyklu / Prośba o zmianę cyklu / śr 3 mar · 15:00–15:45 · co tydzień, środa · 8 lekcji / Czeka na Twoją decyzję · pon 1 mar / Odrzuć / Zaakceptuj',
    'Czekają na drugą stronę',
    'Osoba zofia / wybór terminu / Prośba o wybór terminu / Obecny termin: czw 4 mar · 09:00–10:00 / Prowadzi: Osoba oliwia / Czeka na ucznia · pon 1 mar / Wycofaj propozycję',
  ]);
});

test('a taken term names the lesson in the way, and staff may accept it all the same', async () => {
  vi.mocked(listTermProposalsPage).mockResolvedValue(pageOf(request));
  // The forced attempt runs into another lesson, so the second clash has to replace the first and
  // offer forcing again.
  vi.mocked(acceptTermProposal)
    .mockRejectedValueOnce(takenBy('Ola Lis'))
    .mockRejectedValueOnce(takenBy('Jan Bez'))
    .mockResolvedValue({ ...request, status: 'ACCEPTED', canAnswer: false });
  show();
  await screen.findByText('Osoba hania');
  await press('Zaakceptuj');
  await screen.findByText(/^Ola Lis · wt 2 mar, 16:00– ?17:00$/);
  await press('Zapisz mimo to');
  await screen.findByText(/^Jan Bez · wt 2 mar, 16:00– ?17:00$/);

  // The decision shows before the list has been fetched again.
  vi.mocked(listTermProposalsPage).mockReturnValue(new Promise(() => {}));
  await press('Zapisz mimo to');
  await screen.findByText('Termin potwierdzony.');
  expect(screen.queryByText('Osoba hania')).toBeNull();
  // The first press goes without force and the two that override go with it. Only the id and that
  // flag are compared.
  expect(vi.mocked(acceptTermProposal).mock.calls.map(([id, force]) => [id, force])).toEqual([
    ['request', false],
    ['request', true],
    ['request', true],
  ]);
});

test('a student learns only that the term is taken', async () => {
  Object.assign(viewer, { uid: 'zofia', isStaff: false });
  vi.mocked(listTermProposalsPage).mockResolvedValue(pageOf(move));
  // The same reply as for staff, with the name in it, so the generic sentence below has to come
  // from the viewer's side and not from the error.
  vi.mocked(acceptTermProposal).mockRejectedValue(takenBy('Ola Lis'));
  show();
  await screen.findByText('Osoba kacper');
  await press('Zaakceptuj');
  const notice = within(await screen.findByRole('alert'));
  notice.getByText('Ten termin koliduje z inną lekcją nauczyciela. Wybierz inny.');
  // The only way on is back: a student gets no button to save in spite of the clash.
  expect(notice.getAllByRole('button').map((button) => button.textContent)).toEqual(['Wróć']);
});

test('a term that is over can be agreed to only as the first of a series', async () => {
  // At noon on 4 March both the single lesson of 2 March and the first of the series, on 3 March
  // at 15:00, are over.
  vi.setSystemTime(at(4, 12));
  vi.mocked(listTermProposalsPage).mockResolvedValue(pageOf(request, series));
  vi.mocked(acceptTermProposal).mockResolvedValue({ ...series, status: 'ACCEPTED', canAnswer: false });
  show();
  await screen.findByText('Osoba hania');
  await press('Zaakceptuj: Osoba hania');
  await screen.findByText('Ten termin już minął. Wybierz późniejszy.');
  await press('Zaakceptuj: Osoba zofia');
  await screen.findByText('Zmiana cyklu przyjęta.');
  // The past lesson was refused before anything was sent, so the series is the only call.
  expect(vi.mocked(acceptTermProposal).mock.calls.map(([id]) => id)).toEqual(['series']);
});

test('a failure stands with its proposal, whose panel stays open', async () => {
  // Each load returns the request again, so its card stays and the error has a place to stand.
  vi.mocked(listTermProposalsPage).mockResolvedValue(pageOf(request));
  vi.mocked(rejectTermProposal).mockRejectedValue(new ApiError('x', 409, { code: 'illegal_state' }));
  show();
  await screen.findByText('Osoba hania');
  // This press only opens the panel, as the sentence about the effect shows; the next one with the
  // same label sends the refusal.
  await press('Odrzuć');
  screen.getByText('Lekcja nie powstanie.');
  await press('Odrzuć');
  await screen.findByText('Ta sprawa została już rozpatrzona. Odśwież skrzynkę.');
  await press('Wróć');
  await waitFor(() => expect(screen.queryByRole('alert')).toBeNull());
});

const TOO_LATE = { title: 'Osoba hania', body: 'Ta sprawa została już rozpatrzona. Odśwież skrzynkę.' };

test('a decision that came too late says whose it was, and leaves nothing above the others', async () => {
  // Notices live outside the component tree and outlast a test, so one left by an earlier test
  // could be taken for this one's.
  notices.dismiss();
  vi.mocked(listTermProposalsPage).mockResolvedValueOnce(pageOf(request, move)).mockResolvedValue(pageOf(move));
  vi.mocked(acceptTermProposal).mockRejectedValue(new ApiError('x', 409, { code: 'illegal_state' }));
  show();
  await screen.findByText('Osoba hania');
  await press('Zaakceptuj: Osoba hania');
  // The requests are read again by themselves.
  await waitFor(() => expect(screen.queryByText('Osoba hania')).toBeNull());
  screen.getByText('Osoba zofia');
  // The remaining card belongs to someone else. The message has to appear as a notice with hania's
  // name and not inside the list.
  expect(screen.queryByRole('alert')).toBeNull();
  expect(notices.get()).toMatchObject(TOO_LATE);
});

test('a decision without a reply is never sent by itself, and its error goes with the card', async () => {
  const lost = new ApiError('x', 503);
  vi.mocked(listTermProposalsPage).mockResolvedValueOnce(pageOf(request)).mockResolvedValue(pageOf());
  // The reset starts the count of calls from zero for the final check that the decision was sent
  // once.
  vi.mocked(acceptTermProposal).mockReset().mockRejectedValue(lost);
  notices.dismiss();
  show();
  await screen.findByText('Osoba hania');
  await press('Zaakceptuj');
  await screen.findByText('Nic nie czeka na Twoją decyzję.');
  expect(screen.queryByRole('alert')).toBeNull();
  // A 503 doesn't say whether the decision arrived. Once the card is gone there is nothing left to
  // report, unlike after `illegal_state`, where someone else had decided.
  expect(notices.get()).toBeNull();
  expect(acceptTermProposal).toHaveBeenCalledOnce();
});

test('whoever has answered can take that back at once', async () => {
  // The same proposal as the school's own answer: it now waits for the student, so the viewer can
  // only withdraw it.
  const mine = { ...request, canAnswer: false, awaitingSide: 'STUDENT', counterCount: 1 } as const;
  vi.mocked(listTermProposalsPage).mockResolvedValueOnce(pageOf(request)).mockResolvedValue(pageOf(mine));
  vi.mocked(rejectTermProposal).mockReset().mockRejectedValue(new ApiError('x', 503));
  show();
  await screen.findByText('Osoba hania');
  // The refusal gets a 503, yet the list read afterwards shows an answered proposal. Withdrawing
  // has to work on that new turn right away, without being held up by the decision before it.
  await press('Odrzuć');
  await press('Odrzuć');
  await press('Wycofaj propozycję');
  await screen.findByText(/dostanie powiadomienie\.$/);
});
