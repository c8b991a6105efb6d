import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { hasFailed, isWaiting } from '#/api/read';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { latestFirst } from '#/scheduling/terms/rules';
import { Button, ErrorState, SectionTitle, Segmented, Skeleton, Text } from '#/ui';
import { useFirstLoad } from '#/ui/first-load';
import { space } from '#/ui/theme';
import { useLessonTitle } from '../lesson/queries';
import { useSummaries, type Summaries } from '../summary/queries';
import { EarlierCard } from './EarlierCard';
import type { useLessonWindow } from './window';

type EarlierFilter = 'all' | 'withSummary' | 'withTasks';

const EMPTY_TEXT: Record<EarlierFilter, string> = {
  all: 'Brak wcześniejszych lekcji.',
  withSummary: 'Żadna lekcja nie ma jeszcze podsumowania.',
  withTasks: 'Brak lekcji z zadaniami.',
};

/** The latest first. A lesson that is marked is over, and so is one that nobody has marked by its end. */
const earlierLessons = (lessons: readonly ScheduledLesson[], now: Date) =>
  lessons
    .filter(
      ({ status, awaiting, endsAt }) =>
        status !== 'CANCELLED' && !awaiting && (status !== 'PLANNED' || Date.parse(endsAt) < now.getTime()),
    )
    .sort(latestFirst);

function passes(filter: EarlierFilter, { hasSummary, tasks }: ReturnType<Summaries['of']>): boolean {
  if (filter === 'withSummary') return hasSummary;
  return filter === 'all' || tasks.length > 0;
}

const EARLIER_PAGE_SIZE = 40;

const FILTERS = [
  { id: 'all', label: 'Wszystkie' },
  { id: 'withSummary', label: 'Z podsumowaniem' },
  { id: 'withTasks', label: 'Z zadaniami' },
] as const;

type Props = ReturnType<typeof useLessonWindow> & { now: Date };

export function EarlierLessons({ query, lessons, canReachFurther, reachFurther, reachAll, now }: Props) {
  const titleOf = useLessonTitle();
  const summaries = useSummaries();
  const [filter, setFilter] = useState<EarlierFilter>('all');
  const [shown, setShown] = useState(EARLIER_PAGE_SIZE);

  const rows = earlierLessons(lessons ?? [], now)
    .map((lesson) => ({ lesson, summary: summaries.of(lesson.id) }))
    .filter(({ summary }) => passes(filter, summary));
  const isAllShown = rows.length <= shown;
  const isReaching = query.isFetching && isAllShown;
  const isUnsure = filter !== 'all' && (summaries.isLoading || summaries.isError);

  // After a long break the last lessons lie further back than the list reaches at first.
  const isBlank = lessons !== undefined && rows.length === 0 && !isUnsure;
  const lookBack = useEffectEvent(reachAll);
  useEffect(() => {
    if (isBlank) lookBack();
  }, [isBlank]);
  const isSearching = isBlank && (canReachFurther || isWaiting(query));
  // A lesson grows by its summary, and would push away those below.
  const mayGrow = useFirstLoad(summaries.isLoading);

  if (!lessons || mayGrow) return (mayGrow || isWaiting(query)) && <Skeleton rows={3} height={64} />;
  const showOlder = () => {
    if (isAllShown && canReachFurther) reachFurther();
    setShown(shown + EARLIER_PAGE_SIZE);
  };

  return (
    <View style={{ gap: space.md }}>
      <SectionTitle title="Wcześniejsze lekcje" />
      <Segmented items={FILTERS} value={filter} onChange={setFilter} accessibilityLabel="Które lekcje" />
      {rows.slice(0, shown).map(({ lesson, summary }) => (
        <EarlierCard key={lesson.id} lesson={lesson} summary={summary} title={titleOf(lesson, 'Lekcja bez tematu')} />
      ))}
      {isBlank && !isSearching && !hasFailed(query) && <Text tone="muted">{EMPTY_TEXT[filter]}</Text>}
      {isBlank && hasFailed(query) && (
        <ErrorState
          compact
          message="Nie udało się pobrać wcześniejszych lekcji."
          onRetry={() => void query.refetch()}
        />
      )}
      {(isSearching || (isUnsure && summaries.isLoading)) && <Skeleton rows={3} height={64} />}
      {isUnsure && summaries.isError && (
        <ErrorState compact message="Nie udało się pobrać podsumowań." onRetry={() => void summaries.refetch()} />
      )}
      {rows.length > 0 && (!isAllShown || canReachFurther) && (
        <Button
          block
          variant="ghost"
          label={isReaching ? 'Wczytywanie…' : 'Pokaż starsze'}
          loading={isReaching}
          onPress={showOlder}
        />
      )}
    </View>
  );
}
