import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { useIsFocused } from '../../../test/router';
import { openAttachment } from './open-attachment';
import { useOpenFile } from './use-open-file';

vi.mock('./open-attachment');

test.each([
  ['the screen closes', (screen: { unmount: () => void }) => screen.unmount()],
  [
    'another tab is opened',
    (screen: { rerender: () => void }) => {
      vi.mocked(useIsFocused).mockReturnValueOnce(false);
      screen.rerender();
    },
  ],
])('a file that comes slowly holds back other files only until %s', async (_, leave) => {
  const slow = Promise.withResolvers<void>();
  vi.mocked(openAttachment)
    .mockReturnValueOnce(slow.promise)
    .mockReturnValue(new Promise(() => {}));
  const left = renderHook(useOpenFile);
  const next = renderHook(useOpenFile);
  const press = (id: string) =>
    act(async () => void next.result.current.open({ attachmentId: id, url: '', fileName: id }));

  await act(async () => void left.result.current.open({ attachmentId: 'slow', url: '', fileName: 'slow' }));
  await press('next');
  expect(next.result.current.openingId).toBe('slow');

  act(() => leave(left));
  await press('next');
  await act(async () => slow.resolve());
  expect(next.result.current.openingId).toBe('next');
  next.unmount();
});
