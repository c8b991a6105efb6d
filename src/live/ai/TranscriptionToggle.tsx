import { errorMessage } from '#/api/error-text';
import { useWriteRunner } from '#/api/write';
import { choose } from '#/platform/dialogs';
import { useWhileHere } from '#/platform/window/while-here';
import { Button, ErrorText } from '#/ui';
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
  const { run, busy, last, errorWhile } = useWriteRunner();
  const whileHere = useWhileHere();
  const mode = parseRoomAiMode(room.metadata);
  const { data, change } = useLessonAiDetail(sessionId, true, mode);
  const paused = isPaused(room.people);
  const isOff = data?.teacherDisabled ?? mode.reason === 'DISABLED_BY_TEACHER';

  const turn = (enabled: boolean, keepTranscript = false) =>
    run({
      key: enabled ? 'on' : 'off',
      send: () => change({ enabled, keepTranscript }),
      failed: (failure) => errorMessage(failure, 'Nie udało się zmienić AI na lekcji.'),
    });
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
          disabled={busy !== null}
          onPress={() => void (isOff ? turn(true) : turnOff())}
        />
      )}
      <ErrorText live>{errorWhile((last === 'on') === isOff)}</ErrorText>
    </>
  );
}
