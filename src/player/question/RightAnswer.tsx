import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CodeBlock } from '#/content/code/CodeBlock';
import { looksLikeCode } from '#/content/code/text';
import { RichText } from '#/content/inline/RichText';
import type { CorrectAnswer } from '#/learning/sessions/types';
import { MONO, Text } from '#/ui';
import { font, radius, space, useTheme } from '#/ui/theme';
import { rightTexts, type Asked } from './texts';

type RightAnswerProps = {
  item: Asked;
  correct: CorrectAnswer | undefined;
  /** Of the captions. */
  color: string;
  /** The colour of a panel around it, where it needs one. */
  panel?: string;
};

/** What should have been answered: in words, as lines in their order, or pair by pair. */
export function RightAnswer({ item, correct, ...look }: RightAnswerProps) {
  const { type, code, view } = item;
  const { texts, between, isCode, isLiteral } = rightTexts(item, correct);
  if (texts.length > 0) {
    const shown = { tone: 'hi', style: [styles.words, isCode ? styles.code : styles.bold] } as const;
    return (
      <Part title="Poprawna odpowiedź" {...look}>
        <Text {...shown}>
          {isLiteral
            ? texts.join(between)
            : texts.flatMap((text, index) => [
                index > 0 && between,
                <RichText key={index} plainCode text={text} mono={isCode} {...shown} />,
              ])}
        </Text>
      </Part>
    );
  }
  if (type === 'ORDER' && view.mode !== 'TOKENS' && correct?.items) {
    const lines = correct.items.join('\n');
    return (
      <Part title="Poprawna kolejność" {...look}>
        {code || view.code || looksLikeCode(lines) ? (
          <CodeBlock surface size={12.5} code={lines} />
        ) : (
          correct.items.map((line, index) => (
            <View key={index} accessible style={styles.row}>
              <Text tone="muted3" style={styles.number}>
                {index + 1}.
              </Text>
              <RowText text={line} />
            </View>
          ))
        )}
      </Part>
    );
  }
  if (type === 'MATCH' && correct?.pairs) {
    return (
      <Part title="Poprawne pary" {...look}>
        {Object.entries(correct.pairs).map(([left, right]) => (
          <View key={left} accessible style={[styles.row, styles.pair]}>
            <RowText text={left} bold />
            <View style={[styles.row, styles.other]}>
              <Text tone="muted3">→</Text>
              <RowText text={right} />
            </View>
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

function RowText({ text, bold = false }: { text: string; bold?: boolean }) {
  const { c } = useTheme();
  const isCode = looksLikeCode(text);
  return (
    <RichText
      text={text}
      mono={isCode}
      style={[styles.text, { color: c.textHi }, bold && !isCode && { fontFamily: font(600) }]}
    />
  );
}

const styles = StyleSheet.create({
  part: { gap: 4 },
  panel: { padding: space.md, borderRadius: radius.panel },
  words: { fontSize: 16, lineHeight: 22 },
  bold: { fontFamily: font(700) },
  code: { fontFamily: MONO },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  // What doesn't fit beside the other goes below it: no word breaks in two.
  pair: { flexWrap: 'wrap', rowGap: 0 },
  other: { flexShrink: 1 },
  number: { minWidth: 18, flexShrink: 0, fontSize: 14, lineHeight: 20, fontVariant: ['tabular-nums'] },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
});
