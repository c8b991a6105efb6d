import { useState } from 'react';
import { useConversationWith } from '#/messaging/conversations/opening';
import { useCounterparts } from '#/messaging/conversations/queries';
import { writeToLabel } from '#/messaging/conversations/texts';
import { PeopleToWriteTo } from '#/messaging/list/PeopleToWriteTo';
import { useAuth } from '#/session/auth';
import { useUserDirectory } from '#/session/people/directory';
import { Button, ErrorText, Sheet } from '#/ui';
import { ReadOnlyFooter } from './ReadOnlyFooter';

const WHAT_IT_IS = 'Tu szkoła publikuje ogłoszenia.';

export const AnnouncementsFooter = () =>
  useAuth().user?.isStaff ? <ReadOnlyFooter text={WHAT_IT_IS} /> : <QuestionFooter />;

/** Nobody answers the school's announcements, but one's own teacher does. */
function QuestionFooter() {
  const [isChoosing, setChoosing] = useState(false);
  const ids = (useCounterparts().data ?? []).map(({ userId }) => userId);
  const { name } = useUserDirectory(ids);
  const conversation = useConversationWith({ onOpened: () => setChoosing(false) });
  const [onlyId] = ids.length === 1 ? ids : [];
  const error = <ErrorText live>{conversation.error}</ErrorText>;

  return (
    <ReadOnlyFooter text={`${WHAT_IT_IS} Masz pytanie? Napisz do swojego nauczyciela.`}>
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
        <PeopleToWriteTo
          people={ids.map((id) => ({ id, name: name(id) ?? 'Nauczyciel' }))}
          labelOf={(teacher) => `Napisz: ${teacher}`}
          conversation={conversation}
        />
        {error}
      </Sheet>
    </ReadOnlyFooter>
  );
}
