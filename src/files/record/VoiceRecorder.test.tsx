import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { askForMicrophone } from '../../platform/media/recorder';
import { ThemeProvider } from '../../ui/theme';
import { DEFAULT_STUDENT_FILE_POLICY } from '../student/policy';
import { VoiceRecorder } from './VoiceRecorder';

vi.mock('../../platform/media/recorder');

test('who has refused the microphone is not stuck', async () => {
  vi.mocked(askForMicrophone).mockResolvedValue(false);
  const close = vi.fn();
  render(
    <ThemeProvider>
      <VoiceRecorder policy={DEFAULT_STUDENT_FILE_POLICY} onDone={() => {}} onCancel={close} />
    </ThemeProvider>,
  );
  fireEvent.click(screen.getByRole('button', { name: 'Nagrywaj' }));
  await screen.findByText(/Brak dostępu do mikrofonu/);
  fireEvent.click(screen.getByRole('button', { name: 'Anuluj' }));
  expect(close).toHaveBeenCalledOnce();
});
