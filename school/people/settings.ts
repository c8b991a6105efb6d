// What people set for themselves: how they are notified, the assistant's summaries, the link for their calendar.

import type { CalendarFeed } from '#/account/calendar/queries.ts';
import type {
  AssistantSettings,
  CategoryPreference,
  NotificationPreferences,
  PreferencesChange,
} from '#/account/preferences/types.ts';
import { newId, perSchool, Problem, routes } from '../base/index.ts';
import type { User } from './people.ts';

const everywhere: CategoryPreference = { inApp: true, push: true, email: true, digest: false };

const preferencesOf = (): NotificationPreferences => ({
  categories: {
    LESSONS: { ...everywhere },
    TERM_PROPOSALS: { ...everywhere },
    ASSIGNMENTS: { ...everywhere, email: false, digest: true },
    // Nobody wants each message by e-mail as well.
    MESSAGES: { ...everywhere, email: false, available: { email: false } },
    LEARNING: { ...everywhere, email: false },
    SCHOOL: { ...everywhere, push: false },
  },
  quietHours: { enabled: true, from: '22:00', to: '07:00' },
  timeZone: 'Europe/Warsaw',
});

type Settings = { preferences: NotificationPreferences; assistant: AssistantSettings; feed: CalendarFeed };

const settings = perSchool(() => new Map<string, Settings>());

function settingsOf(me: User): Settings {
  const all = settings(me.school);
  const mine = all.get(me.id) ?? {
    preferences: preferencesOf(),
    assistant: { digestInApp: true, digestEmail: false, digest: { hour: 7, language: null } },
    feed: { active: false },
  };
  all.set(me.id, mine);
  return mine;
}

const newFeed = (me: User): CalendarFeed => ({
  active: true,
  url: `https://${me.school.subdomain}.pelvan.example/kalendarz/${newId()}.ics`,
});

const CLOCK = /^([01]\d|2[0-3]):[0-5]\d$/;

export const settingRoutes = routes()
  .get('/notification-preferences', (c) => c.json(settingsOf(c.var.me).preferences))

  .put('/notification-preferences', async (c) => {
    const { preferences } = settingsOf(c.var.me);
    const { categories = {}, quietHours, timeZone } = await c.req.json<PreferencesChange>();
    if (quietHours && ![quietHours.from, quietHours.to].every((time) => CLOCK.test(time)))
      throw new Problem(422, 'quiet_hours_invalid');
    for (const [name, channels] of Object.entries(categories)) {
      const category = preferences.categories[name];
      if (!category) throw new Problem(422, 'category_unknown');
      Object.assign(category, channels);
    }
    if (quietHours) preferences.quietHours = quietHours;
    if (timeZone) preferences.timeZone = timeZone;
    return c.json(preferences);
  })

  .get('/assistant/settings', (c) => c.json(settingsOf(c.var.me).assistant))

  .put('/assistant/settings', async (c) => {
    const mine = settingsOf(c.var.me);
    mine.assistant = await c.req.json<AssistantSettings>();
    return c.json(mine.assistant);
  })

  .get('/calendar-feed/token', (c) => c.json(settingsOf(c.var.me).feed))

  .post('/calendar-feed/token', (c) => {
    const mine = settingsOf(c.var.me);
    if (!mine.feed.active) mine.feed = newFeed(c.var.me);
    return c.json(mine.feed, 201);
  })

  .post('/calendar-feed/token/rotate', (c) => {
    const mine = settingsOf(c.var.me);
    if (!mine.feed.active) throw new Problem(404, 'calendar_feed_not_found');
    mine.feed = newFeed(c.var.me);
    return c.json(mine.feed);
  })

  .delete('/calendar-feed/token', (c) => {
    settingsOf(c.var.me).feed = { active: false };
    return c.body(null, 204);
  });
