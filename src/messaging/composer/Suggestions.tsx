import { ScrollView, StyleSheet } from 'react-native';
import { Pressable, Text } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import type { EmojiRecord } from '../emoji/dataset';
import { bestShortcode, type EmojiSuggestion } from '../emoji/search';

type SuggestionsProps = { suggestion: EmojiSuggestion; onAccept: (record: EmojiRecord) => void };

/** Emoji for the ":word" that is being typed. */
export function Suggestions({ suggestion: { items, query }, onAccept }: SuggestionsProps) {
  const { c } = useTheme();
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="always"
      aria-label="Podpowiedzi emoji"
      style={styles.strip}
      contentContainerStyle={styles.pills}
    >
      {items.map((record) => {
        const code = `:${bestShortcode(record, query)}:`;
        return (
          <Pressable
            key={record.e}
            role="button"
            aria-label={`${record.n}, ${code}`}
            hitSlop={{ top: 6, bottom: 6 }}
            onPress={() => onAccept(record)}
            style={({ pressed }) => [
              styles.pill,
              { borderColor: c.border, backgroundColor: pressed ? c.hover : c.fill },
            ]}
          >
            <Text variant="title" maxFontSizeMultiplier={1.3}>
              {record.e}
            </Text>
            <Text variant="caption" tone="muted">
              {code}
            </Text>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  pills: { gap: 6, paddingHorizontal: space.md },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    height: 32,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 16,
  },
});
