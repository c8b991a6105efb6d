// The widgets as Android has them drawn, against the demo school.

import type { JSX, ReactNode } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { beginStay, endStay } from '#/api/stay';
import { FlexWidget, TextWidget, type WidgetTaskHandler } from '#/platform/system/home-widgets';
import { user, type AccountName } from '../../school/people/people.ts';
import { school } from '../../test/school';
import { normalizeWidgetData } from './data/stored';
import { widgetTaskHandler } from './handler';

const CACHE = 'pelvan.widget.cache';
const SIGNED_OUT = 'Zaloguj się w aplikacji, aby zobaczyć lekcje.';

const { device, session } = vi.hoisted(() => {
  const signedIn: { tokens: unknown; origin: string } = { tokens: 'none', origin: '' };
  return { device: new Map<string, string>(), session: signedIn };
});
vi.mock('#/platform/storage/storage', () => ({
  storage: {
    get: async (key: string) => device.get(key) ?? null,
    set: async (key: string, text: string) => void device.set(key, text),
    remove: async (key: string) => void device.delete(key),
  },
}));
vi.mock('#/session/tokens/tokens', () => ({ getValidStoredTokens: async () => session.tokens }));
vi.mock('#/session/env', () => ({ apiBaseUrlFor: () => session.origin }));

const { control } = school;
const ten = new Date('2027-03-03T10:00').getTime();

async function be(account: AccountName) {
  const { access_token: accessToken } = await school.signIn(account);
  session.tokens = { accessToken };
  device.set('pelvan.tenant', JSON.stringify({ sub: 'sowa', tid: user(account).school.id }));
}

/** What the phone's package does with a widget, for its texts alone. */
function textsOf(node: ReactNode): string[] {
  if (Array.isArray(node)) return node.flatMap(textsOf);
  if (typeof node !== 'object' || node === null) return [];
  const { type, props } = node as JSX.Element;
  if (type === TextWidget) return [props.text];
  return textsOf(type === FlexWidget ? props.children : type(props));
}

/** Each picture that a widget is given, as text. */
async function draw(widgetName: string, widgetAction = 'WIDGET_UPDATE'): Promise<string[]> {
  const shown: string[] = [];
  const renderWidget = (tree: JSX.Element) => void shown.push(textsOf(tree).join('\n'));
  await widgetTaskHandler({
    widgetInfo: { widgetName },
    widgetAction,
    renderWidget,
  } as Parameters<WidgetTaskHandler>[0]);
  return shown;
}

/** Another start of the app: nothing is left in its memory. */
function restart() {
  endStay();
  beginStay();
}

beforeEach(async () => {
  vi.useFakeTimers({ now: ten, toFake: ['Date'] });
  device.clear();
  restart();
  session.origin = school.origin;
  control.reset();
  await be('kacper');
});
afterEach(() => vi.useRealTimers());

test('a new widget says that it loads, and shows what is on; a removed one shows nothing', async () => {
  const [first, second] = await draw('NextLesson', 'WIDGET_ADDED');
  expect(first).toContain('Ładowanie planu…');
  expect(second).toBe('TRWA\npelvan\n09:35\nAntoni Mazurek\nTwierdzenie Pitagorasa i drabina\nTrwa · do 10:20');
  expect(await draw('NextLesson', 'WIDGET_DELETED')).toEqual([]);
});

test('teachers and students each see the other side, and what waits for them', async () => {
  expect(await draw('DayPlan')).toEqual([expect.stringContaining('Zofia Lipka')]);
  const [teacher] = await draw('Counters');
  expect(teacher).toContain('2\nprośby o termin');
  restart();
  await be('zofia');
  expect(await draw('DayPlan')).toEqual([expect.stringContaining('Kacper Wilczek')]);
  const [student] = await draw('Counters');
  expect(student).toContain('1\nprośba o termin');
});

test('the school is asked once a minute at most', async () => {
  await draw('NextLesson');
  await draw('DayPlan');
  expect(await control.requests('/lessons')).toHaveLength(1);
  vi.setSystemTime(ten + 60_000);
  await draw('DayPlan');
  expect(await control.requests('/lessons')).toHaveLength(2);
});

test.each(['/me', '/lessons'])('without a reply of %s the last plan stays, and says when it is old', async (path) => {
  await draw('NextLesson');
  const plan = device.get(CACHE);
  restart();
  control.fail({ path, status: 500, times: 2 });
  expect(await draw('NextLesson')).toEqual([expect.stringContaining('Trwa · do 10:20')]);
  vi.setSystemTime(ten + 3 * 3_600_000);
  const [old] = await draw('NextLesson');
  expect(old).toContain('Dziś');
  expect(old).toContain('Nieaktualne · otwórz aplikację');
  expect(device.get(CACHE)).toBe(plan);
});

test('counters that can’t be had keep their last value', async () => {
  await draw('Counters');
  restart();
  control.fail({ path: '/term-proposals', status: 500 });
  expect(await draw('Counters')).toEqual([expect.stringContaining('2\nprośby o termin')]);
});

test('without a connection only a sound plan of this school counts', async () => {
  await draw('NextLesson');
  restart();
  session.tokens = 'offline';
  expect(await draw('NextLesson')).toEqual([expect.stringContaining('Antoni Mazurek')]);
  const plan = device.get(CACHE)!;
  for (const damaged of [plan.slice(0, 100), '[]', plan.replace(/"tenantTid":"[^"]+"/, '"tenantTid":"pogaduchy"')]) {
    device.set(CACHE, damaged);
    expect(await draw('NextLesson')).toEqual([expect.stringContaining('Brak połączenia.')]);
  }
});

test('a plan of an earlier version is read, without what is damaged in it', () => {
  const term = { startsAt: '2027-03-03T09:00:00Z', endsAt: '2027-03-03T10:00:00Z' };
  const stored = [
    { ...term, status: 'RESCHEDULED' },
    term,
    { ...term, status: 'CANCELLED' },
    { ...term, endsAt: 'potem' },
    { startsAt: term.startsAt },
    null,
  ];
  const lesson = { ...term, id: null, who: '', topic: null, status: 'PLANNED', mine: false };
  expect(normalizeWidgetData({ lessons: stored, fetchedAt: '', tenantTid: 'a', pending: '3', unread: 2 })).toEqual({
    staff: false,
    lessons: [
      { ...lesson, moved: true },
      { ...lesson, moved: false },
    ],
    pending: null,
    unread: 2,
    fetchedAt: '',
    tenantTid: 'a',
  });
});

test('whoever signs out during a slow load leaves nothing on the home screen or the device', async () => {
  control.fail({ path: '/lessons', waitMs: 500 });
  const drawing = draw('NextLesson');
  await vi.waitFor(async () => expect(await control.requests('/lessons')).toHaveLength(1));
  endStay();
  expect(await drawing).toEqual([expect.stringContaining(SIGNED_OUT)]);
  await new Promise((later) => setTimeout(later, 700));
  expect(device.has(CACHE)).toBe(false);
});

test('a connection that never answers costs the widget 20 s, not its plan', async () => {
  await draw('NextLesson');
  restart();
  session.tokens = new Promise(() => {});
  vi.useFakeTimers({ now: ten });
  const drawing = draw('NextLesson');
  await vi.advanceTimersByTimeAsync(20_000);
  expect(await drawing).toEqual([expect.stringContaining('Antoni Mazurek')]);
});
