import { useState } from 'react';
import { messagingErrorMessage } from '#/api/refusals';
import { useOpenFile } from '#/files/open/open';
import { Text } from '#/ui';
import { useReadOut } from '#/ui/controls/FormError';
import { roomPalette } from '#/ui/theme';
import { openableAttachment } from '../attachments/queries';
import type { MessageAttachment } from '../messages/types';
import { ToolButton } from './ToolButton';

/** Gives the picture that is on screen to another app. */
export function ShareImage({ conversationId, image }: { conversationId: string; image: MessageAttachment }) {
  const { openingId, failure, open } = useOpenFile();
  /** The picture that was to be shared: a failure shows only beside that one. */
  const [sharedId, setSharedId] = useState<string | null>(null);
  const hasFailed = failure !== null && sharedId === image.id;
  const problem = hasFailed ? messagingErrorMessage(failure, 'Nie udało się otworzyć zdjęcia.') : null;
  useReadOut(problem);
  return (
    <>
      {problem && (
        <Text variant="caption" tone="inherit" align="center" style={{ color: roomPalette.over }}>
          {problem}
        </Text>
      )}
      <ToolButton
        icon="share"
        text={openingId === image.id ? 'Pobieranie…' : 'Udostępnij'}
        label="Udostępnij albo otwórz w innej aplikacji"
        isBusy={openingId !== null}
        onPress={() => {
          setSharedId(image.id);
          void open({ ...openableAttachment(conversationId, image), isShown: true });
        }}
      />
    </>
  );
}
