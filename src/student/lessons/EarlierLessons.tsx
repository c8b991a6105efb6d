import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { hasFailed, isWaiting } from '#/api/read';
import { Button, ErrorState, SectionTitle, Segmented, Skeleton, Text } from '#/ui';
import { space } from '#/ui/theme';
import { useLessonTitle } from '../lesson/title';
import { useSummaries } from '../summary/published';
import { earlierLessons, EMPTY_TEXT, passes, type EarlierFilter } from './earlier';
import { EarlierCard } from './EarlierCard';
import type { useLessonWindow } from './window';

const PAGE_SIZE = 40;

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
  const [shown, setShown] = useState(PAGE_SIZE);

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

  if (!lessons) return isWaiting(query) && <Skeleton rows={3} height={64} />;
  const showOlder = () => {
    if (isAllShown && canReachFurther) reachFurther();
    setShown(shown + PAGE_SIZE);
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
