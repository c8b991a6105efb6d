import { ActivityIndicator, View } from 'react-native';
import { ListRow } from '#/ui';
import { useTheme } from '#/ui/theme';
import type { useConversationWith } from '../conversations/opening';
import { NameAvatar } from './leads';

type Props = {
  people: readonly { id: string; name: string }[];
  /** What a screen reader calls the press on a person. */
  labelOf: (name: string) => string;
  conversation: ReturnType<typeof useConversationWith>;
};

/** People to choose one from. While the conversation with that one opens, the others can't be pressed. */
export function PeopleToWriteTo({ people, labelOf, conversation: { start, openingId } }: Props) {
  const { c } = useTheme();
  return (
    <View>
      {people.map(({ id, name }, index) => (
        <ListRow
          key={id}
          title={name}
          label={labelOf(name)}
          left={<NameAvatar name={name} size={32} />}
          right={id === openingId && <ActivityIndicator size="small" color={c.muted} />}
          chevron
          busy={id === openingId}
          disabled={openingId !== null}
          last={index === people.length - 1}
          onPress={() => start(id)}
        />
      ))}
    </View>
  );
}
