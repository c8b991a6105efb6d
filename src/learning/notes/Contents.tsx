import { View } from 'react-native';
import type { OutlineEntry } from '#/content/markdown/outline';
import { ListRow, Sheet, Text } from '#/ui';
import { space } from '#/ui/theme';

type Props = {
  open: boolean;
  title: string;
  entries: readonly OutlineEntry[];
  onClose: () => void;
  onChoose: (entry: OutlineEntry) => void;
};

const plain = (heading: string) => heading.replaceAll('`', '').replaceAll('**', '');

/** The headings of a note, to go to. */
export function Contents({ open, title, entries, onClose, onChoose }: Props) {
  return (
    <Sheet open={open} onClose={onClose} title="Spis treści" subtitle={title}>
      {entries.map((entry, place) => (
        <View key={entry.index} style={{ paddingLeft: entry.level > 1 ? space.lg : 0 }}>
          <ListRow
            title={
              <Text tone={entry.level === 1 ? 'hi' : 'text'} weight={entry.level === 1 ? 600 : 400}>
                {plain(entry.text)}
              </Text>
            }
            chevron
            last={place === entries.length - 1}
            onPress={() => onChoose(entry)}
          />
        </View>
      ))}
    </Sheet>
  );
}
