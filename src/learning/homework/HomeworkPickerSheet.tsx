import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { haptic } from '#/platform/touch/haptics';
import { Sheet, useOpened, Card, ErrorState, IconTile, ListRow, Rise, Skeleton, Text, Button } from '#/ui';
import { plural } from '#/ui/dates';
import { sentences } from '#/ui/text/sentences';
import { space, useTheme } from '#/ui/theme';
import { HomeworkRow } from './HomeworkRow';
import { lessonTasks, homeworkSplit, type PickerLesson } from './rules';
import { COURSE_TASKS_TITLE } from './texts';
import type { HomeworkItem } from './types';

/** Where the lists that the picker shows stand. */
type Loading = { isLoading: boolean; isError: boolean; onRetry: () => void };

type Props = {
  open: boolean;
  lessons: readonly PickerLesson[];
  items: readonly HomeworkItem[];
  lists: Loading;
  onClose: () => void;
  onPick: (item: HomeworkItem) => void;
};

/** Leads to the task to hand in: first its lesson, then the task. */
export function HomeworkPickerSheet(props: Props) {
  const { opening } = useOpened(null, props.open ? 'open' : null);
  return <Picker key={opening} {...props} />;
}

function Picker({ open, lessons, items, lists, onClose, onPick }: Props) {
  const [lessonId, setLessonId] = useState<string | null | undefined>();
  const lesson = lessonId === undefined ? undefined : lessons.find((one) => one.lessonId === lessonId);
  const choose = (id: string | null | undefined) => {
    haptic.select();
    setLessonId(id);
  };
  return (
    <Sheet
      open={open}
      onClose={onClose}
      full
      title={lesson?.title ?? 'Prześlij zadanie'}
      subtitle={lesson ? (lesson.module ?? COURSE_TASKS_TITLE) : 'Wybierz lekcję'}
    >
      {lesson ? (
        <TasksToPick
          key={lesson.lessonId}
          tasks={lessonTasks(items, lesson.lessonId)}
          lists={lists}
          onBack={() => choose(undefined)}
          onPick={onPick}
        />
      ) : (
        <LessonsToPick lessons={lessons} lists={lists} onChoose={choose} />
      )}
    </Sheet>
  );
}

type LessonsProps = { lessons: readonly PickerLesson[]; lists: Loading; onChoose: (lessonId: string | null) => void };

function LessonsToPick({ lessons, lists, onChoose }: LessonsProps) {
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
      {lessons.map(({ lessonId, title, module, open }, index) => (
        <Rise key={lessonId} index={index} step={40} duration={360} distance={8}>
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
            last={index === lessons.length - 1}
            onPress={() => onChoose(lessonId)}
          />
        </Rise>
      ))}
    </Card>
  );
}

type TasksProps = {
  tasks: readonly HomeworkItem[];
  lists: Loading;
  onBack: () => void;
  onPick: (item: HomeworkItem) => void;
};

function TasksToPick({ tasks, lists, onBack, onPick }: TasksProps) {
  const [showsDone, setShowsDone] = useState(false);
  const { open, done } = homeworkSplit(tasks);
  const shown = showsDone ? [...open, ...done] : open;
  const isEmpty = tasks.length === 0;
  return (
    <>
      <Button label="Inna lekcja" icon="chevronLeft" variant="ghost" flush onPress={onBack} />
      {isEmpty && lists.isError && <ErrorState compact message="Nie udało się pobrać zadań." onRetry={lists.onRetry} />}
      {isEmpty && !lists.isError && lists.isLoading && <Skeleton rows={2} height={56} />}
      {isEmpty && !lists.isError && !lists.isLoading && <Text tone="muted">Brak zadań.</Text>}
      {shown.length > 0 && (
        <Card kind="rows">
          {shown.map((item, index) => (
            <HomeworkRow key={item.assignment.id} item={item} last={index === shown.length - 1} onOpen={onPick} />
          ))}
        </Card>
      )}
      {!showsDone && done.length > 0 && (
        <Button
          label={`Pokaż oddane (${done.length})`}
          iconRight="chevronDown"
          variant="ghost"
          flush
          onPress={() => {
            haptic.select();
            setShowsDone(true);
          }}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  done: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  text: { flex: 1 },
  count: { minWidth: 24, minHeight: 24, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
});
