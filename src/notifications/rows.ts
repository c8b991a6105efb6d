// What each notification offers to do, and the day it is listed under.

import type { DecisionsTab } from '#/scheduling/decisions/DecisionsSheet';
import type { GlyphName } from '#/ui';
import { daysBetween, fmtDayShort, fmtTime, type Instant } from '#/ui/dates';
import type { ColorKey } from '#/ui/theme';
import { lessonIdOf, LESSON_READY, notificationKind, PRACTICE_REMINDER, pushTarget } from './rules';
import type { NotificationItem } from './types';

export type Action = { label: string } & ({ href: string } | { decisions: DecisionsTab });

export type Entry = {
  icon: GlyphName;
  colors: readonly [background: ColorKey, ink: ColorKey];
  action: Action | null;
};

const LESSON = ['lesBg', 'lesFg'] as const;
const CHIP = ['chipBg', 'chipFg'] as const;
const PLAIN = ['fill', 'text'] as const;

const entry = (icon: GlyphName, colors: Entry['colors'], action: Action | null): Entry => ({ icon, colors, action });

export function entryOf({ type, data }: Pick<NotificationItem, 'type' | 'data'>, isStaff: boolean): Entry {
  const lessonId = lessonIdOf(data);
  const lesson = lessonId ? `/lessons/${encodeURIComponent(lessonId)}` : '/lessons';

  switch (notificationKind(type, isStaff)) {
    case 'decision':
      return entry('inbox', ['band', 'bandFg'], { label: 'Rozpatrz', decisions: 'requests' });
    case 'lesson': {
      const action = { label: lessonId ? 'Otwórz lekcję' : 'Otwórz lekcje', href: lesson };
      const isLoss = type === 'SESSION_CANCELLED_BILLABLE' || type === 'SESSION_NO_SHOW';
      return isLoss ? entry('err', ['moveBg', 'warnFg'], action) : entry('clock', LESSON, action);
    }
    case 'ai':
      return entry(
        'sparkles',
        CHIP,
        isStaff ? { label: 'Zatwierdź', decisions: 'summaries' } : { label: 'Przeczytaj', href: lesson },
      );
    case 'message':
      // Both are meant: a row of this list leads to all messages, a push to its own conversation (`pushTarget`).
      return entry('message', CHIP, { label: 'Odpowiedz', href: '/messages' });
    case 'people':
      return entry('users', PLAIN, { label: 'Zobacz', href: '/lessons' });
    case 'learn':
      if (type === LESSON_READY) return entry('graduation', LESSON, { label: 'Otwórz lekcję', href: '/learn' });
      if (type === PRACTICE_REMINDER) return entry('bolt', LESSON, { label: 'Ucz się', href: '/learn' });
      return entry('graduation', LESSON, { label: 'Otwórz Naukę', href: '/learn' });
    case 'today':
      return entry('check', LESSON, { label: 'Oznacz lekcje', href: '/' });
    case 'credits':
      return entry('sparkles', CHIP, { label: 'Kredyty AI', href: '/ai-credits' });
    case 'billing':
      return entry('bell', PLAIN, null);
    case 'other': {
      const href = pushTarget(type, data, isStaff);
      return href === '/notifications' ? entry('bell', PLAIN, null) : entry('check', PLAIN, { label: 'Otwórz', href });
    }
  }
}

const EARLIER = 'Wcześniej';

/** A phone whose clock is behind reads today's news as tomorrow's. */
function dayOf(createdAt: string, now: Instant) {
  const age = daysBetween(createdAt, now);
  if (age <= 0) return 'Dziś';
  return age === 1 ? 'Wczoraj' : EARLIER;
}

type NotificationsRow = { day: string } | { item: NotificationItem; time: string };

/** The newest first, under headings for the days. */
export function rowsByDay(items: readonly NotificationItem[], now: Instant): NotificationsRow[] {
  const rows: NotificationsRow[] = [];
  let shown = '';
  for (const item of [...items].sort((a, b) => (a.createdAt < b.createdAt ? 1 : a.createdAt > b.createdAt ? -1 : 0))) {
    const day = dayOf(item.createdAt, now);
    if (day !== shown) rows.push({ day });
    shown = day;
    rows.push({ item, time: day === EARLIER ? fmtDayShort(item.createdAt) : fmtTime(item.createdAt) });
  }
  return rows;
}
