import { StyleSheet, View } from 'react-native';
import { Button, ErrorText, Input, Labeled, useReveal } from '#/ui';
import { space } from '#/ui/theme';
import type { Grading } from './grading';
import { appendComment, COMMENT_MAX, QUICK_COMMENTS } from './rules';

type Props = {
  max: number;
  /** How often a suggestion was taken over: each time the form comes into view. */
  taken: number;
  /** Whether the keyboard is in one of the fields. */
  onTyping: (isTyping: boolean) => void;
  grading: Grading;
};

/** The teacher's verdict. */
export function GradeForm({ max, taken, onTyping, grading }: Props) {
  const { draft, edit, fill, busy, error, grade, giveBack } = grading;
  const form = useReveal(taken);
  const watched = { onFocus: () => onTyping(true), onBlur: () => onTyping(false) };
  return (
    <View ref={form} style={{ gap: space.md }}>
      <Labeled label={`Punkty (0–${max})`}>
        <Input
          {...watched}
          aria-label="Punkty"
          inputMode="numeric"
          value={draft.points}
          onChangeText={(text) => edit({ points: text })}
        />
      </Labeled>
      <Labeled label="Komentarz">
        <Input
          {...watched}
          aria-label="Komentarz"
          multiline
          numberOfLines={4}
          maxLength={COMMENT_MAX}
          value={draft.comment}
          onChangeText={(text) => edit({ comment: text })}
          style={styles.comment}
        />
      </Labeled>
      <View style={styles.quick}>
        {QUICK_COMMENTS.map((text) => (
          <Button
            key={text}
            size="sm"
            label={`+ ${text}`}
            disabled={busy !== null}
            onPress={() => fill({ ...draft, comment: appendComment(draft.comment, text) }, { comment: text })}
          />
        ))}
      </View>
      <ErrorText live>{error}</ErrorText>
      <View style={styles.verdicts}>
        <Button
          block
          label="Zwróć do poprawy"
          disabled={busy !== null}
          loading={busy === 'return'}
          onPress={() => void giveBack()}
          style={styles.verdict}
        />
        <Button
          block
          variant="primary"
          label="Oceń"
          disabled={busy !== null}
          loading={busy === 'grade'}
          onPress={() => void grade()}
          style={styles.verdict}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  comment: { minHeight: 96 },
  quick: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  verdicts: { flexDirection: 'row', gap: space.sm },
  // Both words fit on the narrowest phones.
  verdict: { flex: 1, paddingHorizontal: space.sm },
});
