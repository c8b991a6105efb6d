import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Explanation } from '#/content/inline/Explanation';
import { RichText } from '#/content/inline/RichText';
import type { AnswerResult, SessionItem } from '#/learning/sessions/types';
import { useFocusHere } from '#/platform/focus/focus';
import { haptic } from '#/platform/touch/haptics';
import { Rise, Text, useReadOut } from '#/ui';
import { sentences } from '#/ui/text/sentences';
import { display, radius, space, useTheme, type ColorKey } from '#/ui/theme';
import { RightAnswer } from '../question/RightAnswer';
import { heardAnswer } from '../question/texts';
import { feedbackTone, repeatsExplanation, RESULT_TITLE, type FeedbackTone } from './texts';
import { VerdictBadge } from './VerdictBadge';

const LOOKS: Record<FeedbackTone, { bg: ColorKey; border: ColorKey; fg: ColorKey }> = {
  good: { bg: 'okBg', border: 'okBd', fg: 'okFg' },
  near: { bg: 'moveBg', border: 'warnBd', fg: 'warnFg' },
  bad: { bg: 'dangerBg', border: 'dangerBd', fg: 'dangerFg' },
  neutral: { bg: 'surface', border: 'border', fg: 'text' },
};

const FEEL: Record<FeedbackTone, () => void> = {
  good: haptic.success,
  near: haptic.light,
  bad: haptic.error,
  neutral: haptic.light,
};

/** Lets what lies behind a panel shine through. */
const VEIL = '59';

/** The verdict on a response, the right answer, and why. */
export function FeedbackCard({ item, response }: { item: SessionItem; response: AnswerResult }) {
  const { c } = useTheme();
  const { result, correct, explanation, supportQuote, optionRationales = {} } = response;
  const tone = feedbackTone(result);
  const look = LOOKS[tone];
  const color = c[look.fg];
  const reasons = Object.values(optionRationales).filter((text) => text.trim());
  const title = RESULT_TITLE[result] ?? RESULT_TITLE.RECORDED;
  const id = useFocusHere();
  useReadOut(sentences(title, heardAnswer(item, response)), true);
  useEffect(() => FEEL[tone](), [tone]);

  return (
    <Rise duration={450}>
      <View
        role="alert"
        aria-live="polite"
        style={[styles.card, { backgroundColor: c[look.bg], borderColor: c[look.border] }]}
      >
        <View style={styles.head}>
          <VerdictBadge tone={tone} result={result} color={color} />
          <Text id={id} variant="title" tone="inherit" role="heading" style={[styles.title, { color }]}>
            {title}
          </Text>
        </View>
        {(result === 'WRONG' || result === 'NEAR') && (
          <RightAnswer item={item} correct={correct} color={color} panel={c.bg + VEIL} />
        )}
        {explanation && result !== 'RECORDED' && <Explanation text={explanation} />}
        {supportQuote && !repeatsExplanation(explanation, supportQuote) && (
          <View role="group" aria-label="Cytat z lekcji" style={[styles.quote, { borderColor: color }]}>
            <Text variant="label" upper tone="inherit" style={{ color }}>
              Z lekcji:
            </Text>
            <RichText text={supportQuote} tone="muted" />
          </View>
        )}
        {reasons.map((reason) => (
          <View key={reason} style={styles.reason}>
            <Text aria-hidden tone="muted2">
              •
            </Text>
            <RichText text={reason} tone="text2" style={styles.fill} />
          </View>
        ))}
      </View>
    </Rise>
  );
}

const styles = StyleSheet.create({
  card: { gap: 14, padding: space.lg, borderWidth: 1, borderRadius: radius.card },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  title: { flex: 1, fontFamily: display(700) },
  quote: { gap: 4, paddingLeft: space.md, borderLeftWidth: 3 },
  reason: { flexDirection: 'row', gap: space.sm },
  fill: { flex: 1 },
});
