import { useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { ROOT } from '#/api/keys';
import { hasFailed, isWaiting } from '#/api/read';
import { openWebLink } from '#/content/web-link';
import { fetchContentAsset, type useCurriculumLesson } from '#/courses/curriculum/queries';
import { curriculumErrorText } from '#/courses/curriculum/rules';
import type { ContentAsset } from '#/courses/curriculum/types';
import { openAttachment } from '#/files/open/open';
import { AiLabel, Card, ErrorState, IconTile, ListRow, SectionTitle, Skeleton, Text } from '#/ui';
import { useInView } from '#/ui/in-view';
import { showNotice } from '#/ui/notices';
import { space, useTheme } from '#/ui/theme';
import { learnNoteHref } from '../links';
import { downloadName, materialIcon, materialRows, type MaterialRow } from './material-rows';

/** Opens a lesson's materials, one file at a time. */
function useMaterials(lessonId: string, courseId: string | null | undefined) {
  const router = useRouter();
  const client = useQueryClient();
  const isInView = useInView();
  const [openingId, setOpeningId] = useState<string | null>(null);

  /** The file's own name. Without a connection the stored copy opens all the same. */
  const assetOf = (course: string, assetId: string): Promise<ContentAsset | null> =>
    client
      .fetchQuery({
        queryKey: [ROOT.contentAssets, course, assetId],
        queryFn: () => fetchContentAsset(course, assetId),
        staleTime: Infinity,
        networkMode: 'always',
      })
      .catch(() => null);

  const openMaterial = async ({ id, title, open: target }: MaterialRow) => {
    const fail = (body: string) => showNotice({ title, body, tone: 'error' });
    if (target.kind === 'note') router.navigate(learnNoteHref(id, lessonId, courseId));
    if (target.kind === 'url' && !(await openWebLink(target.url))) fail('Nie udało się otworzyć linku.');
    if (target.kind !== 'file' || openingId !== null) return;
    setOpeningId(id);
    try {
      const asset = await assetOf(target.courseId, target.assetId);
      const file = {
        attachmentId: target.cacheId,
        url: target.path,
        ...downloadName({ title, fileName: asset?.fileName, mimeType: asset?.contentType }),
      };
      await openAttachment(file, isInView);
    } catch {
      fail('Nie udało się pobrać pliku. Spróbuj ponownie.');
    } finally {
      setOpeningId(null);
    }
  };

  return { openMaterial, openingId };
}

type Props = { lessonId: string; courseId: string; lesson: ReturnType<typeof useCurriculumLesson> };

/** What the teacher has put into the lesson. */
export function Materials({ lessonId, courseId, lesson }: Props) {
  const { openMaterial, openingId } = useMaterials(lessonId, courseId);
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
          {rows.map((row, index) => (
            <MaterialLine
              key={row.id}
              row={row}
              isBusy={openingId === row.id}
              last={index === rows.length - 1}
              onOpen={() => void openMaterial(row)}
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
