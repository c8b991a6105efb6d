import { StyleSheet, View } from 'react-native';
import { RichText } from '#/content/inline/RichText';
import type { SessionSummary } from '#/learning/sessions/types';
import { Repeat } from '#/player/parts/glyphs';
import { Text } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';
import { LabelledCard } from './parts';

const MISTAKES_SHOWN = 5;

/** What will be asked again. */
export function Mistakes({ mistakes }: Pick<SessionSummary, 'mistakes'>) {
  const { c } = useTheme();
  const more = mistakes.length - MISTAKES_SHOWN;
  return (
    <LabelledCard label={`Do powtórki · ${mistakes.length}`} glyph={<Repeat size={13} color={c.warnFg} />}>
      {mistakes.slice(0, MISTAKES_SHOWN).map(({ questionId, prompt }) => (
        <View key={questionId} style={[styles.mistake, { backgroundColor: c.fill }]}>
          <View style={[styles.dot, { backgroundColor: c.warnFg }]} />
          <RichText text={prompt || 'Pytanie bez treści'} numberOfLines={2} style={styles.prompt} />
        </View>
      ))}
      {more > 0 && (
        <Text variant="caption" tone="muted3">
          i jeszcze {more}
        </Text>
      )}
      <Text variant="caption" tone="muted3">
        Wrócą w powtórce — albo popraw je od razu.
      </Text>
    </LabelledCard>
  );
}

const styles = StyleSheet.create({
  mistake: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingVertical: 10,
    paddingHorizontal: space.md,
    borderRadius: radius.panel,
  },
  dot: { width: 6, height: 6, borderRadius: 3 },
  prompt: { flex: 1, fontSize: 14, lineHeight: 20 },
});
