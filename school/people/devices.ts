// Phones that get push notifications. None is ever sent from here.

import { iso, newId, onReset, routes } from '../base/index.ts';
import { user } from './people.ts';

type Device = { id: string; userId: string; platform: string; token: string; lastSeenAt: string };

let devices: Device[] = [];
onReset(() => {
  devices = [{ id: newId(), userId: user('zofia').id, platform: 'ANDROID', token: 'tablet', lastSeenAt: iso() }];
});

export const deviceRoutes = routes()
  .get('/devices', (c) =>
    c.json({
      items: devices
        .filter(({ userId }) => userId === c.var.me.id)
        .map(({ id, platform, lastSeenAt }) => ({ id, platform, lastSeenAt })),
    }),
  )

  .post('/devices', async (c) => {
    const { platform, token } = await c.req.json<{ platform: string; token: string }>();
    const userId = c.var.me.id;
    devices = devices.filter((one) => one.userId !== userId || one.token !== token);
    devices.push({ id: newId(), userId, platform, token, lastSeenAt: iso() });
    return c.body(null, 204);
  })

  .post('/devices/unregister', async (c) => {
    const { token } = await c.req.json<{ token: string }>();
    devices = devices.filter((one) => one.userId !== c.var.me.id || one.token !== token);
    return c.body(null, 204);
  });
