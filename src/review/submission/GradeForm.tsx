import { useNavigation, useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { useGoBack } from '../../platform/go-back';
import { useSheetWrite } from '../../shell/sheet-write';
import { Button, ErrorText, Input, Labeled } from '../../ui';
import { space } from '../../ui/theme';
import { gradingFailed } from '../failure';
import { appendComment, COMMENT_MAX, parsePoints, QUICK_COMMENTS } from './grade';
import { useGradeActions } from './queries';
import type { GradeDraft } from './types';

type Props = { id: string; max: number; draft: GradeDraft; onDraft: (draft: GradeDraft) => void };

/** The teacher's verdict. Once it is stored, the next work that waits opens by itself. */
export function GradeForm({ id, max, draft, onDraft }: Props) {
  const router = useRouter();
  const navigation = useNavigation();
  const goBack = useGoBack('/work');
  const { grade, giveBack } = useGradeActions(id);
  const { run, busy, error } = useSheetWrite();
  const points = parsePoints(draft.points, max);
  const comment = draft.comment.trim();

  const finish = {
    failed: gradingFailed,
    notice: (next: string | null) => ({
      title: next ? 'Zapisano. Następna praca.' : 'Zapisano. To była ostatnia praca.',
    }),
    done: (next: string | null) => {
      if (!next) goBack();
      else if (navigation.isFocused()) router.replace({ pathname: '/work/[id]', params: { id: next } });
    },
  };
  const send = () =>
    run({
      key: 'grade',
      check: () => (points === null ? `Punkty: liczba całkowita od 0 do ${max}.` : null),
      send: () => grade(points ?? 0, comment),
      ...finish,
    });
  const sendBack = () =>
    run({
      key: 'return',
      check: () => (comment ? null : 'Zwrot do poprawy wymaga komentarza.'),
      send: () => giveBack(comment),
      ...finish,
    });

  return (
    <View style={{ gap: space.md }}>
      <Labeled label={`Punkty (0–${max})`}>
        <Input
          aria-label="Punkty"
          inputMode="numeric"
          value={draft.points}
          onChangeText={(text) => onDraft({ ...draft, points: text })}
        />
      </Labeled>
      <Labeled label="Komentarz">
        <Input
          aria-label="Komentarz"
          multiline
          numberOfLines={4}
          maxLength={COMMENT_MAX}
          value={draft.comment}
          onChangeText={(text) => onDraft({ ...draft, comment: text })}
          style={styles.comment}
        />
      </Labeled>
      <View style={styles.quick}>
        {QUICK_COMMENTS.map((text) => (
          <Button
            key={text}
            size="sm"
            label={`+ ${text}`}
            onPress={() => onDraft({ ...draft, comment: appendComment(draft.comment, text) })}
          />
        ))}
      </View>
      <ErrorText live>{error}</ErrorText>
      <View style={styles.verdicts}>
        <Button
          label="Zwróć do poprawy"
          disabled={busy !== null}
          loading={busy === 'return'}
          onPress={() => void sendBack()}
          style={styles.verdict}
        />
        <Button
          variant="primary"
          label="Oceń"
          disabled={busy !== null}
          loading={busy === 'grade'}
          onPress={() => void send()}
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
  verdict: { flex: 1 },
});
