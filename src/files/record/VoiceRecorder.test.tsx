import { fireEvent, render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { expect, test, vi } from 'vitest';
import { askForMicrophone, startRecording } from '#/platform/media/recorder';
import { ThemeProvider } from '#/ui/theme';
import { DEFAULT_STUDENT_FILE_POLICY } from '../student/rules';
import { VoiceRecorder } from './VoiceRecorder';

vi.mock('#/platform/media/recorder');

const show = (props: Partial<ComponentProps<typeof VoiceRecorder>>) =>
  render(
    <ThemeProvider>
      <VoiceRecorder
        policy={DEFAULT_STUDENT_FILE_POLICY}
        onDone={async () => true}
        onHold={() => {}}
        onCancel={() => {}}
        {...props}
      />
    </ThemeProvider>,
  );

test('whoever has refused the microphone is not stuck', async () => {
  vi.mocked(askForMicrophone).mockResolvedValue(false);
  const close = vi.fn();
  show({ onCancel: close });
  // By keyboard one goes on from here.
  expect(document.activeElement).toBe(screen.getByRole('button', { name: 'Nagrywaj' }));
  fireEvent.click(screen.getByRole('button', { name: 'Nagrywaj' }));
  await screen.findByText(/Brak dostępu do mikrofonu/);
  fireEvent.click(screen.getByRole('button', { name: 'Anuluj' }));
  expect(close).toHaveBeenCalledOnce();
});

test('holds its form back until the voice was added, once there is room, or thrown away', async () => {
  vi.mocked(askForMicrophone).mockResolvedValue(true);
  vi.mocked(startRecording).mockResolvedValue({ elapsedMs: () => 1000, stop: async () => 'file:///1.m4a' });
  const hold = vi.fn();
  const close = vi.fn();
  const add = vi.fn().mockResolvedValue(false);
  const { unmount } = show({ onDone: add, onHold: hold, onCancel: close });
  expect(hold).toHaveBeenLastCalledWith(false);
  fireEvent.click(screen.getByRole('button', { name: 'Nagrywaj' }));
  fireEvent.click(await screen.findByRole('button', { name: 'Zakończ nagranie' }));
  for (const tries of [1, 2]) {
    fireEvent.click(await screen.findByRole('button', { name: 'Dodaj' }));
    await vi.waitFor(() => expect(add).toHaveBeenCalledTimes(tries));
  }
  expect(add).toHaveBeenLastCalledWith({ uri: 'file:///1.m4a', durationSec: 1 });
  await screen.findByRole('button', { name: 'Dodaj' });
  expect(hold).toHaveBeenLastCalledWith(true);
  fireEvent.click(screen.getByRole('button', { name: 'Usuń nagranie' }));
  expect(close).toHaveBeenCalledOnce();
  unmount();
  expect(hold).toHaveBeenLastCalledWith(false);
});

test('the screen stays on while a voice is recorded, and no longer', async () => {
  vi.mocked(askForMicrophone).mockResolvedValue(true);
  vi.mocked(startRecording).mockResolvedValue({ elapsedMs: () => 1000, stop: async () => 'file:///1.m4a' });
  const release = vi.fn();
  const request = vi.fn(async () => ({ release }));
  Object.assign(navigator, { wakeLock: { request } });
  show({});
  expect(request).not.toHaveBeenCalled();
  fireEvent.click(screen.getByRole('button', { name: 'Nagrywaj' }));
  const stop = await screen.findByRole('button', { name: 'Zakończ nagranie' });
  await vi.waitFor(() => expect(request).toHaveBeenCalledOnce());
  expect(release).not.toHaveBeenCalled();
  fireEvent.click(stop);
  await vi.waitFor(() => expect(release).toHaveBeenCalledOnce());
});
