// The people of a school, as everyone's screens look them up.

import { page, routes } from '../base/index.ts';
import { isStaff, users } from './people.ts';

export const directoryRoutes = routes()
  .get('/users', (c) => {
    const wanted = (c.req.query('q') ?? '').toLocaleLowerCase('pl');
    const found = users
      .filter(({ school }) => school === c.var.me.school)
      .filter((one) => c.req.query('staff') !== 'true' || isStaff(one))
      .filter(({ fullName }) => fullName.toLocaleLowerCase('pl').includes(wanted))
      .toSorted((a, b) => a.fullName.localeCompare(b.fullName, 'pl'));
    const { items, nextCursor } = page(c, found);
    return c.json({
      items: items.map(({ id, fullName, email, roles }) => ({ id, fullName, email, roles })),
      nextCursor,
    });
  })

  .get('/users/names', (c) => {
    const ids = c.req.queries('ids') ?? [];
    const known = users.filter(({ id, school }) => school === c.var.me.school && ids.includes(id));
    return c.json({ items: known.map(({ id, fullName }) => ({ id, displayName: fullName })) });
  });
