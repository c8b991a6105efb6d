import { useState } from 'react';
import { errorMessage, withAdvice } from '#/api/error-text';
import { choose } from '#/platform/dialogs';
import { useWhileHere } from '#/platform/window/while-here';
import { Button, Text } from '#/ui';
import type { MediaRoom, RoomState } from '../media/room';
import { setPaused } from './pause';
import { useLessonAiDetail } from './queries';
import { isPaused, parseRoomAiMode } from './rules';

type TranscriptionToggleProps = { sessionId: string; room: RoomState; media: MediaRoom };

const TURN_OFF = {
  title: 'Wyłączyć AI na tej lekcji?',
  message: 'AI przestanie przetwarzać lekcję i nie powstanie z niej podsumowanie. Co z transkryptem do tej chwili?',
};

const TRANSCRIPTS = [
  { label: 'Zachowaj dotychczasowy', value: 'keep' },
  { label: 'Usuń transkrypt', value: 'delete', destructive: true },
] as const;

/** A teacher pauses the transcription, or turns the AI off for this lesson. */
export function TranscriptionToggle({ sessionId, room, media }: TranscriptionToggleProps) {
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const whileHere = useWhileHere();
  const mode = parseRoomAiMode(room.metadata);
  const { data, change } = useLessonAiDetail(sessionId, true, mode);
  const paused = isPaused(room.people);
  const isOff = data?.teacherDisabled ?? mode.reason === 'DISABLED_BY_TEACHER';

  const turn = async (on: boolean, keepTranscript?: boolean) => {
    setError(null);
    setBusy(true);
    try {
      await change(on, keepTranscript);
    } catch (failure) {
      setError(withAdvice(errorMessage(failure, 'Nie udało się zmienić AI na lekcji.'), failure));
    } finally {
      setBusy(false);
    }
  };
  const turnOff = async () => {
    const transcript = await choose({ ...TURN_OFF, signal: whileHere() }, TRANSCRIPTS);
    if (transcript) await turn(false, transcript === 'keep');
  };

  return (
    <>
      {(!mode.known || mode.enabled) && (
        <Button
          label={paused ? 'Wznów transkrypcję' : 'Wstrzymaj transkrypcję'}
          icon={paused ? 'play' : 'pause'}
          block
          onPress={() => void setPaused(sessionId, media, !paused)}
        />
      )}
      {data?.canManage && (
        <Button
          label={isOff ? 'Włącz AI na tej lekcji' : 'Wyłącz AI na tej lekcji'}
          icon="sparkles"
          block
          disabled={isBusy}
          onPress={() => void (isOff ? turn(true) : turnOff())}
        />
      )}
      {error && (
        <Text variant="caption" tone="muted3" role="alert">
          {error}
        </Text>
      )}
    </>
  );
}
