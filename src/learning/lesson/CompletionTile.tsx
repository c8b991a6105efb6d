/*
 * Lists what a self-paced lesson requires, lets the student end it and tells how that went. The
 * rows come from the completion held by the node, the outcome from the finish mutation, and the
 * two are compared because either may be newer. A pass from either side outweighs a refusal or an
 * error. Without a completion the tile shows loading or a retry, and no button unless the lesson
 * is passed.
 */
import { StyleSheet, View } from 'react-native';
import type { readState } from '#/api/read';
import { Button, Card, ErrorState, ErrorText, Icon, IconTile, SectionTitle, Text, useReadOut } from '#/ui';
import { useInView } from '#/ui/in-view';
import { tellLost } from '#/ui/sheet-write';
import { space, useTheme } from '#/ui/theme';
import { completionRows, type CompletionRow } from '../path/todo';
import type { PathNode } from '../path/types';
import type { useFinishLesson } from '../practice/queries';

type Props = {
  node: PathNode;
  progress: Pick<ReturnType<typeof readState>, 'isLoading' | 'refetch'>;
  finish: ReturnType<typeof useFinishLesson>;
  onQuiz: () => void;
};

const PASSED_TEXT = 'Lekcja zaliczona';
const MISSING_TEXT = 'Jeszcze nie wszystko — sprawdź listę powyżej.';

/** What a self-paced lesson still asks for, and the button that ends it. */
export function CompletionTile({ node, progress, finish, onQuiz }: Props) {
  const { c } = useTheme();
  const { completion } = node;
  const { rows, ready } = completionRows(completion);
  // The school has found something missing. Once more of the rows are ticked, that says nothing any more.
  const isRefused = finish.data?.completed === false && completionRows(finish.data).ready === ready;
  // The reply counts at once, before the node has been read again. The node counts when the lesson
  // was passed earlier, or when it was stored but the reply got lost.
  const isPassed = node.classState === 'done' || finish.data?.completed === true;
  const met = rows.filter(({ ok }) => ok).length;
  // A refusal stays in finish.data after the lesson has been passed in another way, so the pass is
  // checked first.
  const isMissing = !isPassed && isRefused;
  // A pass is read out only after an attempt made here. Opening a lesson that was passed long ago
  // leaves finish idle and says nothing.
  useReadOut(isMissing ? MISSING_TEXT : isPassed && !finish.isIdle ? PASSED_TEXT : null);
  const isInView = useInView();
  // mutateAsync is used because its promise settles even when the tile is gone, unlike callbacks
  // given to mutate. While the tile is in view the error text below tells of the failure,
  // otherwise tellLost does. The catch also keeps the rejection from going unhandled, as onPress
  // drops the promise.
  const end = () =>
    finish.mutateAsync(node.lessonId).catch((failure: unknown) => {
      if (!isInView()) tellLost('Nie udało się zakończyć lekcji.', failure);
    });
  return (
    <View style={{ gap: space.sm }}>
      <SectionTitle
        title="Do zaliczenia"
        count={rows.length}
        right={rows.length > 0 && <Text variant="caption" tone="muted">{`${met} / ${rows.length}`}</Text>}
      />
      <Card kind="panel" style={{ gap: space.md }}>
        {!completion && progress.isLoading && <Text tone="muted">Wczytywanie…</Text>}
        {!completion && !progress.isLoading && (
          <ErrorState compact message="Nie udało się pobrać postępów." onRetry={() => void progress.refetch()} />
        )}
        {completion && rows.length === 0 && (
          <Text>Ta lekcja nie ma quizu ani zadań. Przeczytaj materiały i zakończ ją, żeby odblokować następną.</Text>
        )}
        {rows.map((row) => (
          <Requirement key={row.key} row={row} isAgain={(completion?.quiz.attempts ?? 0) > 0} onQuiz={onQuiz} />
        ))}
        {isPassed && (
          <View style={[styles.passed, { backgroundColor: c.okBg }]}>
            <Icon name="check" color={c.okFg} />
            <Text weight={600} tone="inherit" style={{ color: c.okFg }}>
              {PASSED_TEXT}
            </Text>
          </View>
        )}
        {!isPassed && completion && (
          <Button
            block
            size="lg"
            icon="check"
            variant={ready ? 'primary' : 'secondary'}
            label={finish.isPending ? 'Kończę…' : 'Zakończ lekcję'}
            loading={finish.isPending}
            disabled={!ready}
            onPress={() => void end()}
          />
        )}
        {isMissing && (
          <Text variant="caption" tone="warn">
            {MISSING_TEXT}
          </Text>
        )}
        {!isPassed && finish.isError && <ErrorText live>Nie udało się zakończyć lekcji. Spróbuj ponownie.</ErrorText>}
      </Card>
    </View>
  );
}

/**
 * isAgain comes from the attempts at the quiz and is the same for each row. It shows only where
 * the row has an action, as the wording of the button.
 */
type RequirementProps = { row: CompletionRow; isAgain: boolean; onQuiz: () => void };

/**
 * The texts are grouped into one spoken label that isn't cut, though the visible lines are. filter
 * drops what is empty or false, so an open row is read as "title, meta" and a ticked one as
 * "title, meta, zaliczone".
 */
function Requirement({ row: { icon, ok, title, meta, action }, isAgain, onQuiz }: RequirementProps) {
  return (
    <View style={styles.row}>
      <IconTile icon={ok ? 'check' : icon} tone={ok ? 'ok' : 'info'} size={32} />
      <View accessible aria-label={[title, meta, ok && 'zaliczone'].filter(Boolean).join(', ')} style={styles.texts}>
        <Text variant="row" tone={ok ? 'muted' : 'text'} numberOfLines={1}>
          {title}
        </Text>
        <Text variant="caption" tone="muted" numberOfLines={2}>
          {meta}
        </Text>
      </View>
      {action && <Button label={isAgain ? 'Jeszcze raz' : 'Rozwiąż'} onPress={onQuiz} />}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  texts: { flex: 1 },
  passed: { flexDirection: 'row', alignItems: 'center', gap: space.sm, padding: space.md, borderRadius: 10 },
});
