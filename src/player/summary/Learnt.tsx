import { StyleSheet, View } from 'react-native';
import { RichText } from '#/content/inline/RichText';
import type { SessionSummary } from '#/learning/sessions/types';
import { Text } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';
import { Repeat } from '../figures/glyphs';
import { MasteryBar } from '../figures/MasteryBar';
import { LabelledCard } from './LabelledCard';

const LESSONS_SHOWN = 3;
const MISTAKES_SHOWN = 5;

const gainOf = ({ before, after }: SessionSummary['mastery'][number]) => after - before;

type MasteryProps = {
  mastery: SessionSummary['mastery'];
  /** Of lessons, by their ids. */ titles: ReadonlyMap<string, string>;
};

/** The lessons that the session has changed most. */
export const Mastery = ({ mastery, titles }: MasteryProps) => (
  <LabelledCard label="Opanowanie lekcji">
    <View style={styles.bars}>
      {[...mastery]
        .sort((a, b) => gainOf(b) - gainOf(a))
        .slice(0, LESSONS_SHOWN)
        .map(({ lessonId, before, after }, index) => (
          <MasteryBar
            key={lessonId}
            title={titles.get(lessonId) ?? 'Lekcja'}
            before={before}
            after={after}
            delay={600 + 150 * index}
          />
        ))}
    </View>
    <Text variant="caption" tone="muted3">
      Pytanie jest opanowane, gdy odpowiesz dobrze kilka razy w odstępach kilku dni.
    </Text>
  </LabelledCard>
);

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
  bars: { gap: 14 },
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
