import { useRouter } from 'expo-router';
import { useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { outline, readingMinutes, type OutlineEntry } from '#/content/markdown/outline';
import { parseMarkdown } from '#/content/markdown/parse';
import type { MarkdownBlock } from '#/content/markdown/types';
import { NoteBlock } from '#/content/notes/Note';
import { withSignsAndBreaks } from '#/content/sanitizer/sanitize';
import type { LessonMaterial } from '#/courses/curriculum/types';
import { AiLabel, Button, IconButton, Segmented, Text, ListRow, Sheet, type LongListRef } from '#/ui';
import { plural } from '#/ui/dates';
import { contentAiLabel } from '#/ui/marks/ai-label';
import { dotted } from '#/ui/text/dotted';
import { space, useTheme } from '#/ui/theme';
import { noteTabLabel } from '../lesson/material-rows';
import { openPractice } from '../links';
import { usePracticeOverview } from '../practice/queries';
import { keepPlace, placeIn } from './places';
import { Reader, ReaderRows } from './Reader';

type Props = {
  note: LessonMaterial;
  /** All notes of the lesson, this one too. */
  notes: readonly LessonMaterial[];
  kicker: string;
  lessonId: string;
  lessonTitle: string;
  courseId: string;
  onBack: () => void;
  onChoose: (noteId: string) => void;
};

export function NoteText({ note, notes, kicker, lessonId, lessonTitle, courseId, onBack, onChoose }: Props) {
  const { c } = useTheme();
  const router = useRouter();
  const [showsContents, setShowsContents] = useState(false);
  const list = useRef<LongListRef<MarkdownBlock>>(null);
  const overview = usePracticeOverview(courseId);
  const questions = overview.data?.lessons.find((one) => one.lessonId === lessonId)?.questionCount ?? 0;
  const { id, title, body } = note;
  // Long notes take a moment to parse, so that happens once.
  const blocks = useMemo(() => parseMarkdown(withSignsAndBreaks(body ?? '')), [body]);
  const headings = outline(blocks, 2);
  const hasContents = headings.length > 1;

  const goTo = async ({ index }: OutlineEntry) => {
    await list.current?.scrollToIndex({ index, animated: false, viewOffset: -space.sm });
    // That stops where the rows end, and leaves out what stands below them.
    const row = list.current?.getLayout(index);
    if (row)
      list.current?.scrollToOffset({
        offset: list.current.getFirstItemOffset() + row.y - space.sm,
        animated: false,
      });
  };

  return (
    <Reader
      kicker={kicker}
      title={title}
      onBack={onBack}
      action={hasContents && <IconButton icon="list" label="Spis treści" onPress={() => setShowsContents(true)} />}
    >
      <ReaderRows
        ref={list}
        rows={blocks}
        keyOf={(_, index) => String(index)}
        render={(block) => <NoteBlock block={block} />}
        start={placeIn(id)}
        onMove={(index) => keepPlace(id, index)}
        head={
          <View style={styles.head}>
            {notes.length > 1 && (
              <Segmented
                items={notes.map((one) => ({ id: one.id, label: noteTabLabel(one.title) }))}
                value={id}
                onChange={onChoose}
                accessibilityLabel="Notatka"
              />
            )}
            <AiLabel label={contentAiLabel(note)} />
            <Text variant="caption" tone="muted">
              {dotted(
                `ok. ${readingMinutes(body)} min czytania`,
                hasContents && plural(headings.length, 'sekcja', 'sekcje', 'sekcji'),
              )}
            </Text>
          </View>
        }
        foot={
          <View style={[styles.foot, { borderTopColor: c.line }]}>
            {questions > 0 && (
              <>
                <Text variant="section" tone="hi" weight={600}>
                  Utrwal pytaniami.
                </Text>
                <Text tone="muted">{`Sesja z lekcji ${lessonTitle} to do 10 pytań. Pomyłki wrócą w powtórkach.`}</Text>
                <Button
                  block
                  variant="primary"
                  size="lg"
                  icon="bolt"
                  label="Rozwiąż quiz"
                  onPress={() => openPractice(router, { courseId, kind: 'LESSON', lessonId })}
                />
              </>
            )}
            <Button block variant="ghost" label="Wróć do lekcji" onPress={onBack} />
          </View>
        }
      />
      <Contents
        open={showsContents}
        title={title}
        entries={headings}
        onClose={() => setShowsContents(false)}
        onChoose={(entry) => {
          setShowsContents(false);
          void goTo(entry);
        }}
      />
    </Reader>
  );
}

type ContentsProps = {
  open: boolean;
  title: string;
  entries: readonly OutlineEntry[];
  onClose: () => void;
  onChoose: (entry: OutlineEntry) => void;
};

const plain = (heading: string) => heading.replaceAll('`', '').replaceAll('**', '');

/** The headings of a note, to go to. */
function Contents({ open, title, entries, onClose, onChoose }: ContentsProps) {
  return (
    <Sheet open={open} onClose={onClose} title="Spis treści" subtitle={title}>
      {entries.map((entry, index) => (
        <View key={entry.index} style={{ paddingLeft: entry.level > 1 ? space.lg : 0 }}>
          <ListRow
            title={
              <Text tone={entry.level === 1 ? 'hi' : 'text'} weight={entry.level === 1 ? 600 : 400}>
                {plain(entry.text)}
              </Text>
            }
            chevron
            last={index === entries.length - 1}
            onPress={() => onChoose(entry)}
          />
        </View>
      ))}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  head: { gap: space.sm, paddingBottom: space.md },
  foot: { gap: space.md, paddingTop: space.lg, borderTopWidth: 1 },
});
