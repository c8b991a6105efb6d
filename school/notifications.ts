import type { NotificationItem } from '../src/shell/notifications/types.ts';
import { at, emit, found, iso, minutesAgo, newId, page, perSchool, routes } from './base/index.ts';
import { courseIds } from './directory.ts';
import { user, type User } from './people.ts';
import { sowa } from './schools.ts';

type Notification = Omit<NotificationItem, 'data'> & { userId: string; data: Record<string, string | number> };
type Text = Pick<Notification, 'type' | 'subject' | 'body'> & { data?: Notification['data'] };

const write = (to: User, text: Text, createdAt: string, readAt: string | null = null): Notification => ({
  id: newId(),
  userId: to.id,
  data: {},
  ...text,
  createdAt,
  readAt,
});

const notifications = perSchool<Notification[]>((school) => {
  if (school !== sowa) return [];
  const zofia = user('zofia');
  const jadwiga = user('jadwiga');
  return [
    write(
      zofia,
      {
        type: 'SUBMISSION_GRADED',
        subject: 'Praca sprawdzona: ułamki na pizzy',
        body: 'Kacper Wilczek: „Kawałek po kawałku wszystko się zgadza. Zabrakło tylko zapisu działania, stąd 18 na 20.”',
        data: { courseId: courseIds.matematyka },
      },
      minutesAgo(12),
    ),
    write(
      zofia,
      { type: 'PRACTICE_REMINDER', subject: 'Pięć minut z pierwiastkami?', body: 'Twoja seria trwa już 6 dni.' },
      at(-1, '18:00'),
    ),
    write(
      zofia,
      {
        type: 'COURSE_COMPLETED',
        subject: 'Szachy dla niecierpliwych: ukończone',
        body: 'Ostatnia partia za Tobą. Dostęp do materiałów zostaje.',
        data: { courseId: courseIds.szachy },
      },
      at(-5, '16:20'),
      at(-5, '17:00'),
    ),
    write(
      user('kacper'),
      {
        type: 'UNMARKED_LESSONS_REMINDER',
        subject: 'Lekcje czekają na oznaczenie',
        body: 'Oznacz, które lekcje z tego tygodnia się odbyły.',
      },
      minutesAgo(95),
    ),
    write(
      jadwiga,
      { type: 'AI_CREDITS_LOW', subject: 'Kończą się kredyty AI', body: 'Zostało mniej niż 10% puli na ten miesiąc.' },
      minutesAgo(30),
    ),
    write(
      jadwiga,
      {
        type: 'ENROLLMENT_CONFIRMED',
        subject: 'Nowa uczennica',
        body: 'Hanna Kruk dołącza do kursu „Python od zera do węża”.',
      },
      at(-1, '11:45'),
      at(-1, '12:10'),
    ),
    write(
      user('ryszard'),
      { type: 'PLATFORM_INVOICE_ISSUED', subject: 'Nowa faktura', body: 'Faktura za ten miesiąc czeka w panelu.' },
      at(-2, '08:00'),
    ),
  ];
});

const inboxOf = (me: User) =>
  notifications(me.school)
    .filter(({ userId }) => userId === me.id)
    .toSorted((a, b) => b.createdAt.localeCompare(a.createdAt));

/** Puts a notification into someone's inbox, as the writes of other subjects do. */
export function notify(to: User, text: Text) {
  const created = write(to, text, iso());
  notifications(to.school).push(created);
  emit(`user:${to.id}`, 'notification.created', { notificationId: created.id });
}

export const notificationRoutes = routes()
  .get('/notifications', (c) => c.json(page(c, inboxOf(c.var.me))))

  .get('/notifications/unread-count', (c) =>
    c.json({ unread: inboxOf(c.var.me).filter(({ readAt }) => readAt === null).length }),
  )

  .post('/notifications/:notificationId/read', (c) => {
    found(inboxOf(c.var.me), c.req.param('notificationId')).readAt ??= iso();
    emit(`user:${c.var.me.id}`, 'notification.read');
    return c.body(null, 204);
  })

  .post('/notifications/read-all', (c) => {
    for (const one of inboxOf(c.var.me)) one.readAt ??= iso();
    emit(`user:${c.var.me.id}`, 'notification.read');
    return c.body(null, 204);
  });
