import { useState } from 'react';
import { writeToLabel } from '#/messaging/conversations/genitive';
import { useConversationWith } from '#/messaging/conversations/opening';
import { useCounterparts } from '#/messaging/conversations/queries';
import { NameAvatar } from '#/messaging/list/leads';
import { useUserDirectory } from '#/session/people/directory';
import { Button, ErrorText, ListRow, Sheet } from '#/ui';
import { ReadOnlyFooter } from './ReadOnlyFooter';

/** Nobody answers the school's announcements, but one's own teacher does. */
export function AnnouncementsFooter() {
  const [isChoosing, setChoosing] = useState(false);
  const ids = (useCounterparts().data ?? []).map(({ userId }) => userId);
  const { name } = useUserDirectory(ids);
  const conversation = useConversationWith({ onOpened: () => setChoosing(false) });
  const [onlyId] = ids.length === 1 ? ids : [];
  const error = <ErrorText live>{conversation.error}</ErrorText>;

  return (
    <ReadOnlyFooter text="Tu szkoła publikuje ogłoszenia. Masz pytanie? Napisz do swojego nauczyciela.">
      {ids.length > 0 && (
        <>
          <Button
            block
            icon="message"
            label={writeToLabel(onlyId && name(onlyId))}
            loading={conversation.isOpening && !isChoosing}
            onPress={() => (onlyId ? conversation.start(onlyId) : setChoosing(true))}
          />
          {!isChoosing && error}
        </>
      )}
      <Sheet
        open={isChoosing}
        onClose={() => setChoosing(false)}
        title="Napisz do nauczyciela"
        subtitle="Wybierz, z kim chcesz porozmawiać"
      >
        {ids.map((id, place) => {
          const teacher = name(id) ?? 'Nauczyciel';
          return (
            <ListRow
              key={id}
              title={teacher}
              label={`Napisz: ${teacher}`}
              left={<NameAvatar name={teacher} size={32} />}
              chevron
              last={place === ids.length - 1}
              onPress={() => conversation.start(id)}
            />
          );
        })}
        {error}
      </Sheet>
    </ReadOnlyFooter>
  );
}
