import { receiveFile, routes } from './kit/index.ts';

export const submissions = routes().post('/submissions/attachments', async (c) => {
  const file = await receiveFile(c);
  const kind = file.contentType.startsWith('image/')
    ? 'IMAGE'
    : file.contentType.startsWith('audio/')
      ? 'AUDIO'
      : 'FILE';
  return c.json({ ...file, kind, hasThumb: kind === 'IMAGE', note: null, gone: false }, 201);
});
