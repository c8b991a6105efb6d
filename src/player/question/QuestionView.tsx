import { useEffect, useRef, type ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { CodeBlock } from '#/content/code/CodeBlock';
import { RichText } from '#/content/inline/RichText';
import type { QuestionType } from '#/learning/sessions/types';
import { Text, useReducedMotion, useReadOut } from '#/ui';
import { font, radius, space, useTheme } from '#/ui/theme';
import { ChoiceAnswer } from '../answers/ChoiceAnswer';
import { Flashcard } from '../answers/Flashcard';
import { GapsAnswer } from '../answers/gaps/GapsAnswer';
import { MatchAnswer } from '../answers/MatchAnswer';
import { OrderAnswer } from '../answers/OrderAnswer';
import { TextAnswer } from '../answers/TextAnswer';
import { TrueFalseAnswer } from '../answers/TrueFalseAnswer';
import { pop } from '../parts/pop';
import { QuestionHeader } from './QuestionHeader';
import { isKnownQuestionType, type PanelTone } from './rules';
import type { AnswerWidgetProps } from './types';

const { Never } = ReduceMotion;
const ENTER = { duration: 240, easing: Easing.out(Easing.cubic), reduceMotion: Never };
const GOOD = { to: 1.03, duration: 110, damping: 10, stiffness: 220 };

const noMore = () =>
  withSequence(
    Never,
    withTiming(-9, { duration: 45 }),
    withTiming(9, { duration: 70 }),
    withTiming(-7, { duration: 65 }),
    withTiming(6, { duration: 60 }),
    withTiming(0, { duration: 50 }),
  );

/** A question slides in, jumps at a right response and shakes its head at a wrong one: once for each `feedbackSeq`. */
function useCardMotion(feedbackSeq: number, tone: PanelTone | null) {
  const reduced = useReducedMotion();
  const enter = useSharedValue(reduced ? 1 : 0);
  const shake = useSharedValue(0);
  const scale = useSharedValue(1);
  useEffect(() => {
    enter.set(reduced ? 1 : withTiming(1, ENTER));
  }, [enter, reduced]);

  const played = useRef(feedbackSeq);
  useEffect(() => {
    if (played.current === feedbackSeq) return;
    played.current = feedbackSeq;
    if (reduced) return;
    if (tone === 'ok') scale.set(pop(GOOD));
    if (tone === 'bad') shake.set(noMore());
  }, [feedbackSeq, tone, reduced, scale, shake]);

  return useAnimatedStyle(() => ({
    opacity: enter.get(),
    transform: [{ translateX: (1 - enter.get()) * 24 + shake.get() }, { scale: scale.get() }],
  }));
}

const WIDGETS: Record<Exclude<QuestionType, 'FLASHCARD'>, ComponentType<AnswerWidgetProps>> = {
  SINGLE: ChoiceAnswer,
  MULTI: ChoiceAnswer,
  TRUE_FALSE: TrueFalseAnswer,
  TEXT: TextAnswer,
  NUMBER: TextAnswer,
  GAPS: GapsAnswer,
  ORDER: OrderAnswer,
  MATCH: MatchAnswer,
};

type QuestionViewProps = AnswerWidgetProps & {
  /** The lesson that the question comes from, where that isn't plain anyway. Empty as long as nobody knows its title. */
  lessonTitle?: string | null;
  flagged: boolean;
  onFlag: () => void;
  /** Changes with each verdict that arrives: the card then moves as `tone` says. */
  feedbackSeq: number;
  tone: PanelTone | null;
  /** Whether a flashcard may show its answer. */
  revealed: boolean;
  onReveal: () => void;
  /** The player leads past a question that nobody can answer here. */
  canSkip?: boolean;
  /** A flashcard has its question above it, so that both sides can be seen at once. */
  bothSides?: boolean;
};

/** One question with its response, in a practice, a test or a lesson. Give each position its own `key`. */
export function QuestionView(props: QuestionViewProps) {
  const { lessonTitle = null, flagged, onFlag, feedbackSeq, tone, revealed, onReveal } = props;
  const { canSkip = false, bothSides = false, ...answer } = props;
  const { item, result } = answer;
  const { type, prompt, code, view } = item;
  const { c } = useTheme();
  const moving = useCardMotion(feedbackSeq, tone);
  const header = <QuestionHeader item={item} lessonTitle={lessonTitle} flagged={flagged} onFlag={onFlag} />;

  if (type === 'FLASHCARD') {
    const front = view.front || prompt;
    const lead = bothSides ? front : prompt !== front && prompt;
    return (
      <Animated.View style={[styles.question, moving]}>
        <View style={styles.bare}>
          {header}
          {lead && <RichText text={lead} tone="text2" style={styles.lead} />}
        </View>
        <Flashcard item={item} revealed={revealed} onReveal={onReveal} result={result} />
      </Animated.View>
    );
  }
  const Widget = isKnownQuestionType(type) ? WIDGETS[type] : null;
  return (
    <Animated.View style={[styles.question, moving]}>
      <View style={[styles.card, { backgroundColor: c.surface, borderColor: c.line }]}>
        {header}
        {prompt && <RichText text={prompt} tone="hi" style={styles.prompt} />}
        {code && <CodeBlock code={code} />}
      </View>
      {Widget ? <Widget {...answer} /> : <UnknownQuestion canSkip={canSkip} />}
    </Animated.View>
  );
}

const UNKNOWN_TYPE_TEXT =
  'Ten rodzaj pytania wymaga nowszej wersji aplikacji. Zaktualizuj ją, a na razie pomiń pytanie.';

/** Stands where a question of a type that this app doesn't know would have its response. */
function UnknownQuestion({ canSkip }: { canSkip: boolean }) {
  const { c } = useTheme();
  const text = canSkip ? UNKNOWN_TYPE_TEXT : UNKNOWN_TYPE_TEXT.replace(', a na razie pomiń pytanie', '');
  useReadOut(text, true);
  return (
    <View role="alert" style={[styles.box, { backgroundColor: c.moveBg, borderColor: c.warnBd }]}>
      <Text tone="warn">{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  question: { gap: 18 },
  bare: { gap: 10 },
  card: { gap: 14, padding: space.lg, borderWidth: 1, borderRadius: radius.tileLg },
  lead: { fontSize: 15, lineHeight: 22 },
  prompt: { fontFamily: font(600), fontSize: 19, lineHeight: 27 },
  box: { padding: space.lg, borderWidth: 1, borderRadius: radius.tileLg },
});
