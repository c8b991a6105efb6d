import { StyleSheet, View } from 'react-native';
import { Card, ErrorState, IconTile, ListRow, Rise, Skeleton, Text } from '#/ui';
import { plural } from '#/ui/dates';
import { sentences } from '#/ui/text/sentences';
import { space, useTheme } from '#/ui/theme';
import type { Loading, PickerLesson } from './rules';

type Props = { lessons: readonly PickerLesson[]; lists: Loading; onChoose: (lessonId: string | null) => void };

export function LessonsToPick({ lessons, lists, onChoose }: Props) {
  const { c } = useTheme();
  if (lessons.length === 0) {
    if (lists.isError) return <ErrorState compact message="Nie udało się pobrać zadań." onRetry={lists.onRetry} />;
    if (lists.isLoading) return <Skeleton rows={3} height={56} />;
    return (
      <View style={styles.done}>
        <IconTile icon="check" tone="ok" size={32} />
        <Text style={styles.text}>Wszystko oddane. Oceny i poprawki znajdziesz na ekranach lekcji.</Text>
      </View>
    );
  }
  return (
    <Card kind="rows">
      {lessons.map(({ lessonId, title, module, open }, place) => (
        <Rise key={lessonId} index={place} step={40} duration={360} distance={8}>
          <ListRow
            left={<IconTile icon={lessonId ? 'book' : 'clipboard'} tone="info" size={32} />}
            title={title}
            label={sentences(title, plural(open, 'otwarte zadanie', 'otwarte zadania', 'otwartych zadań'))}
            subtitle={module}
            right={
              <View style={[styles.count, { backgroundColor: c.infoBg }]}>
                <Text variant="caption" tone="info" weight={700}>
                  {open}
                </Text>
              </View>
            }
            chevron
            last={place === lessons.length - 1}
            onPress={() => onChoose(lessonId)}
          />
        </Rise>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  done: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  text: { flex: 1 },
  count: { minWidth: 24, minHeight: 24, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
});
