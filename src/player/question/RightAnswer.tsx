import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CodeBlock } from '#/content/code/CodeBlock';
import { looksLikeCode } from '#/content/code/text';
import { RichText } from '#/content/inline/RichText';
import type { CorrectAnswer, SessionItem } from '#/learning/sessions/types';
import { Text } from '#/ui';
import { font, radius, space, useTheme } from '#/ui/theme';
import { correctInWords } from './texts';

type RightAnswerProps = {
  item: Pick<SessionItem, 'type' | 'code' | 'view'>;
  correct: CorrectAnswer | undefined;
  /** Of the captions. */
  color: string;
  /** The colour of a panel around it, where it needs one. */
  panel?: string;
};

/** What should have been answered: in words, as lines in their order, or pair by pair. */
export function RightAnswer({ item: { type, code, view }, correct, ...look }: RightAnswerProps) {
  const words = correctInWords(type, correct, view);
  if (words) {
    const isCode = Boolean(code || view.code) || looksLikeCode(words);
    return (
      <Part title="Poprawna odpowiedź" {...look}>
        <RichText plainCode text={words} mono={isCode} tone="hi" style={[styles.words, !isCode && styles.bold]} />
      </Part>
    );
  }
  if (type === 'ORDER' && view.mode !== 'TOKENS' && correct?.items) {
    return (
      <Part title="Poprawna kolejność" {...look}>
        <CodeBlock surface size={12.5} code={correct.items.join('\n')} />
      </Part>
    );
  }
  if (type === 'MATCH' && correct?.pairs) {
    return (
      <Part title="Poprawne pary" {...look}>
        {Object.entries(correct.pairs).map(([left, right]) => (
          <View key={left} style={styles.pair}>
            <PairText text={left} bold />
            <Text tone="muted3">→</Text>
            <PairText text={right} />
          </View>
        ))}
      </Part>
    );
  }
  return null;
}

type PartProps = Pick<RightAnswerProps, 'color' | 'panel'> & { title: string; children: ReactNode };

function Part({ title, color, panel, children }: PartProps) {
  return (
    <View style={[styles.part, panel && [styles.panel, { backgroundColor: panel }]]}>
      <Text variant={panel ? 'label' : 'caption'} upper={Boolean(panel)} weight={600} tone="inherit" style={{ color }}>
        {title}
      </Text>
      {children}
    </View>
  );
}

function PairText({ text, bold = false }: { text: string; bold?: boolean }) {
  const { c } = useTheme();
  const isCode = looksLikeCode(text);
  return (
    <RichText
      text={text}
      mono={isCode}
      style={[styles.pairText, { color: c.textHi }, bold && !isCode && { fontFamily: font(600) }]}
    />
  );
}

const styles = StyleSheet.create({
  part: { gap: 4 },
  panel: { padding: space.md, borderRadius: radius.panel },
  words: { fontSize: 16, lineHeight: 22 },
  bold: { fontFamily: font(700) },
  pair: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  pairText: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
});
