import type { NotificationItem } from '#/notifications/types.ts';
import { emit, found, iso, newId, page, perSchool, routes } from '../base/index.ts';
import { user, type User } from '../people/people.ts';
import { sowa } from '../people/schools.ts';
import { seeds } from './seed.ts';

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

const notifications = perSchool<Notification[]>((school) =>
  school === sowa
    ? seeds().map(({ to, createdAt, isRead, ...text }) => write(user(to), text, createdAt, isRead ? createdAt : null))
    : [],
);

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
