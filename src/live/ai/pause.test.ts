import { expect, test } from 'vitest';
import { notices } from '#/ui/notices';
import { setPaused, transcriptionAttributes } from './pause';

test.each([
  [true, 'Lekcja nadal jest transkrybowana.'],
  [false, 'Nadal jest wstrzymana.'],
])(
  'a teacher hears that the room did not take the change (paused: %s), and the next connection pauses',
  async (paused, body) => {
    const lesson = `lesson-${paused}`;
    const taken = { setAttributes: async () => {} };
    await setPaused(lesson, taken, !paused);
    expect(notices.get()).toBeNull();
    await setPaused(lesson, { setAttributes: () => Promise.reject(new Error('timed out')) }, paused);
    expect(notices.get()).toMatchObject({ body, tone: 'error' });
    expect(await transcriptionAttributes(lesson, {})).toEqual({ transcription: 'off' });
    notices.dismiss();
  },
);
