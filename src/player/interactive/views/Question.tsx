import { Keyboard, StyleSheet, View } from 'react-native';
import type { AnswerResult, PracticeSession, QuestionResponse, SessionItem } from '#/learning/sessions/types';
import { QuestionView } from '#/player/question/QuestionView';
import { hasAnswer, panelTone } from '#/player/question/rules';
import { Text } from '#/ui';
import { space } from '#/ui/theme';
import { ROLE_LABEL } from '../copy/answers';
import { questionPlace } from '../copy/progress';
import { FeedbackCard } from '../feedback/FeedbackCard';
import { StepPage } from '../page/StepPage';
import { hintOffered } from '../steps/reading';
import type { InteractivePlayerState } from '../use-interactive-player';
import { answerActions, feedbackActions } from './actions';
import { Hint } from './Hint';

type QuestionProps = {
  lesson: InteractivePlayerState;
  session: PracticeSession;
  item: SessionItem;
  /** Null until the answer is graded. */
  result: AnswerResult | null;
  draft: QuestionResponse;
  onDraft: (response: QuestionResponse) => void;
  flagged: boolean;
  onFlag: () => void;
  onLeave: () => void;
};

/** A question of the lesson, and then what the school says to the answer. */
export function Question({ lesson, session, item, result, draft, onDraft, flagged, onFlag, onLeave }: QuestionProps) {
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
    : answerActions(item, draft, { busy, send, onLeave });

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

const styles = StyleSheet.create({
  head: { flexDirection: 'row', justifyContent: 'space-between', gap: space.md },
  role: { flex: 1 },
});
