import { expect, test, vi } from 'vitest';
import { aiBadge, agentTranscriptionState, isPaused, parseRoomAiMode } from './ai/rules';
import { DEFAULT_CHOICES, loadChoices } from './lobby/choices';
import { isHidden, type Person } from './media/people';
import { clockText, stageView } from './room/rules';
import { timeChip } from './rules';

const stored = vi.hoisted(() => ({ text: null as string | null }));
vi.mock('#/platform/storage/secret', () => ({ secureStorage: { get: async () => stored.text } }));
vi.mock('livekit-client', () => ({ Track: { Source: {} } }));

const MINUTE = 60_000;
const startsAt = '2027-03-01T16:00:00.000Z';
const endsAt = '2027-03-01T17:00:00.000Z';
const start = Date.parse(startsAt);

test.each([
  [null, {}],
  ['{"videoEnabled":true}', { videoEnabled: true }],
  ['{"audioMode":"kosmos","speaker":false}', { speaker: false }],
  ['null', {}],
  ['nie', {}],
])('choices stored as %s', async (text, changed) => {
  stored.text = text;
  expect(await loadChoices()).toEqual({ ...DEFAULT_CHOICES, ...changed });
});

test.each([
  [-36 * 60, 'za 2 dni'],
  [-25 * 60, 'za 1 dni'],
  [-90, 'za 2 h'],
  [-1.5, 'za 2 min'],
  [-0.3, 'zaraz'],
  [0, 'trwa'],
  [60, 'trwa'],
  [61, 'po czasie'],
])('%d minutes from the start: %s', (minutes, label) => {
  expect(timeChip({ startsAt, endsAt }, start + minutes * MINUTE).label).toBe(label);
});

const teacher = { identity: 'kacper', joinedAt: start + 10 * MINUTE };
test.each([
  ['czekamy na prowadzącego', 'do końca 50 min', 10, []],
  ['start za 1 min', 'do końca 60 min', -0.2, [{ ...teacher, joinedAt: start - 5 * MINUTE }]],
  ['05:00', 'do końca 45 min', 15, [teacher]],
  ['00:00', 'do końca 51 min', 9, [teacher]],
  ['1:15:00', 'po czasie 25 min', 85, [teacher]],
])('the clock: %s · %s', (main, rest, minutes, people) => {
  const clock = clockText({ startsAt, endsAt, teacherId: 'kacper' }, people, start + minutes * MINUTE);
  expect(clock).toMatchObject({ main, rest, isOver: rest.startsWith('po') });
});

const picture = { sid: 'TR' } as unknown as Person['camera'];
const person = (identity: string, more: Partial<Person> = {}): Person => ({
  identity,
  name: identity,
  isLocal: false,
  isAgent: false,
  joinedAt: 0,
  attributes: {},
  quality: 'good',
  isMicrophoneOn: true,
  camera: null,
  screen: null,
  ...more,
});
const me = person('ja', { isLocal: true, camera: picture });
const shown = (...people: Person[]) => {
  const view = stageView({ people: [me, ...people], link: 'connected' }, { id: 'kacper', name: 'Kacper' });
  return view.picture ? `${view.name}, ${view.picture.fit}` : view.text;
};

test('the stage', () => {
  expect(shown()).toBe('Czekamy na Kacper…');
  expect(shown(person('desktop:kacper', { screen: picture }), person('agent-1', { camera: picture }))).toBe(
    'Czekamy na Kacper…',
  );
  expect(shown(person('ola', { camera: picture }), person('kacper'))).toBe('Kacper ma wyłączoną kamerę');
  expect(shown(person('ola'), person('ula', { camera: picture }))).toBe('ula, cover');
  expect(shown(person('ola'))).toBe('ola ma wyłączoną kamerę');
  expect(shown(person('kacper', { camera: picture }), person('ola', { screen: picture }))).toBe('ola, contain');
  expect(isHidden(person('x', { isAgent: true }))).toBe(true);
});

const badge = (metadata: object | string | null, more: Partial<Parameters<typeof aiBadge>[0]> = {}) =>
  aiBadge({
    mode: parseRoomAiMode(typeof metadata === 'string' ? metadata : metadata && JSON.stringify({ ai: metadata })),
    agent: null,
    paused: false,
    staff: false,
    detail: null,
    ...more,
  }).label;

test('everyone can see whether the lesson is transcribed', () => {
  const off = { enabled: false, reason: 'UNAVAILABLE' };
  expect(badge(null)).toBe('Lekcja transkrybowana przez AI');
  expect(badge('{')).toBe('Lekcja transkrybowana przez AI');
  expect(badge({ enabled: 'no' }, { paused: true })).toBe('transkrypcja wstrzymana');
  expect(badge({ enabled: true }, { paused: true, agent: 'limit' })).toBe('transkrypcja zatrzymana — limit nagrania');
  expect(badge({ enabled: false, reason: 'PENDING' })).toBe('AI ruszy z lekcją');
  expect(badge(off)).toBe('bez AI');
  expect(badge(off, { staff: true })).toBe('AI chwilowo wyłączone');
  expect(badge(off, { staff: true, detail: 'NO_CREDITS' })).toBe('AI wyłączone — brak kredytów AI');
});

test('what people in the room say about the transcription', () => {
  const says = (identity: string, transcription: string, more: Partial<Person> = {}) =>
    person(identity, { attributes: { transcription, 'pelvan.transcription': transcription }, ...more });
  expect(isPaused([me, says('ola', 'off'), says('kacper', 'on')], 'kacper')).toBe(false);
  expect(isPaused([says('ja', 'off', { isLocal: true }), says('kacper', 'on')], 'kacper')).toBe(true);
  expect(agentTranscriptionState([says('agent', 'limit'), person('agent-1'), says('agent-2', 'limit')])).toBe('limit');
  expect(agentTranscriptionState([says('agent', 'limit')])).toBeNull();
});
