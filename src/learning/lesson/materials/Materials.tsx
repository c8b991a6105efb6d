import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { hasFailed, isWaiting } from '#/api/read';
import { curriculumErrorText } from '#/courses/curriculum/failures';
import type { useCurriculumLesson } from '#/courses/curriculum/queries';
import { AiLabel, Card, ErrorState, IconTile, ListRow, SectionTitle, Skeleton, Text } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import { useMaterials } from './opening';
import { materialIcon, materialRows, type MaterialRow } from './rules';

type Props = { lessonId: string; courseId: string; lesson: ReturnType<typeof useCurriculumLesson> };

/** What the teacher has put into the lesson. */
export function Materials({ lessonId, courseId, lesson }: Props) {
  const { open, openingId } = useMaterials(lessonId, courseId);
  const rows = materialRows(lesson.data?.materials, courseId);
  const retry = () => void lesson.refetch();
  return (
    <View style={{ gap: space.sm }}>
      <SectionTitle title="Materiały" count={rows.length} />
      {isWaiting(lesson) && <Skeleton rows={2} height={60} />}
      {hasFailed(lesson) && <ErrorState compact message={curriculumErrorText(lesson.error)} onRetry={retry} />}
      {lesson.data === null && <ErrorState compact message="Materiały są teraz niedostępne." onRetry={retry} />}
      {lesson.data && rows.length === 0 && (
        <Text tone="muted">Nauczyciel nie dodał jeszcze materiałów do tej lekcji.</Text>
      )}
      {rows.length > 0 && (
        <Card kind="rows">
          {rows.map((row, place) => (
            <MaterialLine
              key={row.id}
              row={row}
              isBusy={openingId === row.id}
              last={place === rows.length - 1}
              onOpen={() => void open(row)}
            />
          ))}
        </Card>
      )}
    </View>
  );
}

type LineProps = { row: MaterialRow; isBusy: boolean; last: boolean; onOpen: () => void };

function MaterialLine({ row: { title, kind, meta, action, aiLabel }, isBusy, last, onOpen }: LineProps) {
  const { c } = useTheme();
  return (
    <ListRow
      left={<IconTile icon={materialIcon(kind)} tone={kind === 'NOTE' ? 'info' : 'neutral'} />}
      title={title}
      subtitle={meta}
      right={
        <View style={styles.right}>
          <AiLabel label={aiLabel} variant="icon" interactive={false} />
          {isBusy ? (
            <ActivityIndicator size="small" color={c.muted} />
          ) : (
            action && (
              <Text variant="caption" tone="info" weight={600}>
                {action}
              </Text>
            )
          )}
        </View>
      }
      chevron={action !== null}
      busy={isBusy}
      last={last}
      onPress={action ? onOpen : undefined}
    />
  );
}

const styles = StyleSheet.create({ right: { flexDirection: 'row', alignItems: 'center', gap: space.sm } });
