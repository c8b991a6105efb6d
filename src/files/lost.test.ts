import { expect, test, vi } from 'vitest';
import { noteFiles, onFilesLost } from './lost';

test('files that the app has ended with are missed once, those that were sent or taken away are not', () => {
  noteFiles('lost', true);
  noteFiles('sent', true);
  noteFiles('sent', false);
  const tell = vi.fn();
  const openAgain = (place: string, areHere = false) =>
    onFilesLost(
      place,
      () => areHere,
      () => tell(place),
    );
  openAgain('lost', true);
  openAgain('sent');
  expect(tell).not.toHaveBeenCalled();
  openAgain('lost');
  openAgain('lost');
  expect(tell.mock.calls).toEqual([['lost']]);
});
