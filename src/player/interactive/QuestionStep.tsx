import { Keyboard, StyleSheet, View } from 'react-native';
import { RichText } from '#/content/inline/RichText';
import type { AnswerResult, PracticeSession, QuestionResponse, SessionItem } from '#/learning/sessions/types';
import { Button, Rise, Text } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';
import { QuestionView } from '../question/QuestionView';
import { hasAnswer, panelTone } from '../question/rules';
import { feedbackActions, questionActions } from './actions';
import { FeedbackCard } from './FeedbackCard';
import { hintOffered, questionPlace } from './progress';
import { StepPage } from './StepPage';
import { ROLE_LABEL } from './texts';
import type { InteractivePlayerState } from './use-player';

type QuestionStepProps = {
  lesson: InteractivePlayerState;
  session: PracticeSession;
  item: SessionItem;
  /** Null until the response is graded. */
  result: AnswerResult | null;
  draft: QuestionResponse;
  onDraft: (response: QuestionResponse) => void;
  flagged: boolean;
  onFlag: () => void;
  onLeave: () => void;
};

/** A question of the lesson, and then what the school says to the response. */
export function QuestionStep({
  lesson,
  session,
  item,
  result,
  draft,
  onDraft,
  flagged,
  onFlag,
  onLeave,
}: QuestionStepProps) {
  const { busy, hints, hintUsed } = lesson;
  const { position, type, view, role = 'IN_LESSON' } = item;
  const place = questionPlace(session.items, item);
  const label = ROLE_LABEL[role] ?? 'Pytanie';
  const placeText = place && `${place.current} z ${place.total}`;
  const send = (response: QuestionResponse) => {
    if (!hasAnswer(type, view, response)) return;
    Keyboard.dismiss();
    lesson.check(position, response);
  };
  const actions = result
    ? feedbackActions(item, result, { busy, onRestudy: () => lesson.restudy(result, item), onNext: lesson.next })
    : questionActions(item, draft, { busy, send, onLeave });

  return (
    <StepPage
      view={`Q-${position}`}
      heard={[label, placeText].filter(Boolean).join(', ')}
      actions={actions}
      verdict={result?.result}
    >
      <View style={styles.head}>
        <Text variant="caption" weight={600} tone="muted" style={styles.role}>
          {label}
        </Text>
        {placeText && (
          <Text variant="caption" tone="muted3">
            {placeText}
          </Text>
        )}
      </View>
      <QuestionView
        item={item}
        response={draft}
        onChange={onDraft}
        result={result && { ...result, points: result.points ?? 0, willReturn: false }}
        onSubmit={() => send(draft)}
        frozen={busy || result !== null}
        flagged={flagged}
        onFlag={onFlag}
        feedbackSeq={result ? 1 : 0}
        tone={result && panelTone(result.result)}
        revealed
        bothSides
        onReveal={() => {}}
      />
      {result ? (
        <FeedbackCard item={item} response={result} />
      ) : (
        <Hint
          text={hints[position]}
          offered={hintOffered(item, hintUsed.includes(position))}
          busy={busy}
          onAsk={() => lesson.askHint(position)}
        />
      )}
    </StepPage>
  );
}

type HintProps = {
  text: string | undefined;
  /** It may still be asked for. */
  offered: boolean;
  busy: boolean;
  onAsk: () => void;
};

function Hint({ text, offered, busy, onAsk }: HintProps) {
  const { c } = useTheme();
  if (!text && !offered) return null;
  return (
    <Rise style={styles.column}>
      {text && (
        <View style={[styles.panel, { backgroundColor: c.infoBg, borderColor: c.infoBd }]}>
          <Text variant="caption" weight={700} tone="info" role="heading">
            Podpowiedź
          </Text>
          <RichText text={text} />
        </View>
      )}
      {offered && <Button label="Podpowiedź (−5 pkt)" icon="bolt" disabled={busy} onPress={onAsk} />}
    </Rise>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', justifyContent: 'space-between', gap: space.md },
  role: { flex: 1 },
  column: { gap: space.md },
  panel: { gap: 4, padding: space.md, borderWidth: 1, borderRadius: radius.panel },
});
