import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { askForMicrophone, startRecording } from '#/platform/media/recorder';
import { ThemeProvider } from '#/ui/theme';
import { DEFAULT_STUDENT_FILE_POLICY } from '../student/policy';
import { VoiceRecorder } from './VoiceRecorder';

vi.mock('#/platform/media/recorder');

test('who has refused the microphone is not stuck', async () => {
  vi.mocked(askForMicrophone).mockResolvedValue(false);
  const close = vi.fn();
  render(
    <ThemeProvider>
      <VoiceRecorder policy={DEFAULT_STUDENT_FILE_POLICY} onDone={() => {}} onHold={() => {}} onCancel={close} />
    </ThemeProvider>,
  );
  fireEvent.click(screen.getByRole('button', { name: 'Nagrywaj' }));
  await screen.findByText(/Brak dostępu do mikrofonu/);
  fireEvent.click(screen.getByRole('button', { name: 'Anuluj' }));
  expect(close).toHaveBeenCalledOnce();
});

test('holds its form back until the voice was added or thrown away', async () => {
  vi.mocked(askForMicrophone).mockResolvedValue(true);
  vi.mocked(startRecording).mockResolvedValue({ elapsedMs: () => 1000, stop: async () => 'file:///1.m4a' });
  const hold = vi.fn();
  const close = vi.fn();
  const { unmount } = render(
    <ThemeProvider>
      <VoiceRecorder policy={DEFAULT_STUDENT_FILE_POLICY} onDone={() => {}} onHold={hold} onCancel={close} />
    </ThemeProvider>,
  );
  expect(hold).toHaveBeenLastCalledWith(false);
  fireEvent.click(screen.getByRole('button', { name: 'Nagrywaj' }));
  fireEvent.click(await screen.findByRole('button', { name: 'Zakończ nagranie' }));
  await screen.findByRole('button', { name: 'Dodaj' });
  expect(hold).toHaveBeenLastCalledWith(true);
  fireEvent.click(screen.getByRole('button', { name: 'Usuń nagranie' }));
  expect(close).toHaveBeenCalledOnce();
  unmount();
  expect(hold).toHaveBeenLastCalledWith(false);
});
