/*
 * Draws the part of a lesson page that lists the classes held on it, each row leading to the page
 * of that class. The heading counts all of them, while the rows come from the summaries of the
 * latest, so the number can exceed the rows. Loading, failure and emptiness are told from the
 * classes query and the count, the rows from the summaries alone. During the first load the rows
 * appear from the top down.
 */
import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { plainLead } from '#/courses/artifacts/rules';
import { useNow } from '#/platform/clock';
import { haptic } from '#/platform/touch/haptics';
import { AiLabel, Card, Chip, ErrorState, Icon, IconTile, Pressable, SectionTitle, Skeleton, Text } from '#/ui';
import { fmtClock } from '#/ui/dates';
import { useFirstLoad } from '#/ui/first-load';
import { artifactAiLabel } from '#/ui/marks/ai-label';
import { space, useTheme } from '#/ui/theme';
import type { useClassSummaries, useCourseClasses } from '../classes';
import { classDateLabel } from '../dates';

type Summary = ReturnType<typeof useClassSummaries>[number];

type Props = {
  classes: ReturnType<typeof useCourseClasses>;
  /** Of all classes on the lesson. */
  count: number;
  /** Of the latest ones. */
  summaries: readonly Summary[];
  isDone: boolean;
};

/** The classes that were held on the lesson, with what they left behind. */
export function Classes({ classes, count, summaries, isDone }: Props) {
  // Shown only when there are no classes and the query has neither failed nor is loading. For a
  // finished lesson that means they are too old to be listed, otherwise that they are still to
  // come.
  const none = isDone
    ? 'Zajęcia z tej lekcji były dawniej niż 4 miesiące temu — podsumowanie znajdziesz w Lekcjach.'
    : 'Po zajęciach z tej lekcji pojawi się tu podsumowanie.';
  // A class grows by its summary: those below wait for it.
  const isFirstLoad = useFirstLoad(summaries.some(({ isLoading }) => isLoading));
  // Shows the rows up to and including the first that is loading: with loading flags false, true,
  // false the index is 1, so two rows are shown. With none loading the index is -1 and the slice
  // would be empty, so this relies on isFirstLoad being false by then.
  const shown = isFirstLoad ? summaries.slice(0, summaries.findIndex(({ isLoading }) => isLoading) + 1) : summaries;
  return (
    <View style={{ gap: space.sm }}>
      <SectionTitle title="Z zajęć" count={count} />
      {classes.isLoading && <Skeleton rows={1} height={60} />}
      {count === 0 && classes.isError && (
        <ErrorState compact message="Nie udało się pobrać zajęć." onRetry={() => void classes.refetch()} />
      )}
      {count === 0 && !classes.isLoading && !classes.isError && <Text tone="muted">{none}</Text>}
      {shown.length > 0 && (
        <Card kind="rows">
          {shown.map((summary, index) => (
            <ClassLine key={summary.held.id} {...summary} last={index === shown.length - 1} />
          ))}
        </Card>
      )}
    </View>
  );
}

/**
 * summary decides the icon, the spoken label and the chip, while the preview text and its AI label
 * need digest. A row can therefore have a summary without a preview.
 */
function ClassLine({ held, summary, digest, isLoading, last }: Summary & { last: boolean }) {
  const { c } = useTheme();
  const router = useRouter();
  const { id, startsAt, endsAt } = held;
  // The leading "w " is dropped because the day follows the word "Zajęcia" directly: "w piątek"
  // would become "piątek".
  const day = classDateLabel(startsAt, useNow()).replace(/^w /, '');
  const time = `${fmtClock(startsAt)}–${fmtClock(endsAt)}`;
  return (
    <Pressable
      role="button"
      aria-label={`Zajęcia ${day}, ${time}. ${summary ? 'Podsumowanie gotowe' : 'Bez podsumowania'}`}
      onPress={() => {
        haptic.select();
        router.navigate(`/lessons/${id}`);
      }}
      style={({ pressed }) => [
        styles.line,
        { borderBottomWidth: last ? 0 : 1, borderBottomColor: c.line },
        pressed && { backgroundColor: c.hover },
      ]}
    >
      <IconTile icon={summary ? 'sparkles' : 'calendar'} tone={summary ? 'info' : 'neutral'} />
      <View style={styles.texts}>
        <Text variant="row" numberOfLines={2}>{`Zajęcia ${day} · ${time}`}</Text>
        {digest && (
          <>
            <AiLabel label={artifactAiLabel(digest)} interactive={false} />
            <Text variant="caption" tone="muted" numberOfLines={3}>
              {plainLead(digest.content)}
            </Text>
          </>
        )}
        {summary && !isLoading && <Chip label="podsumowanie" tone="positive" />}
      </View>
      <Icon name="chevronRight" size={16} color={c.muted3} />
    </Pressable>
  );
}

/**
 * A line is at least 60 high, the height of the skeleton that stands in for the classes.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: space.md, minHeight: 60, paddingVertical: space.sm },
  texts: { flex: 1, alignItems: 'flex-start', gap: 4 },
});
