import { useState } from 'react';
import { View } from 'react-native';
import { isWaiting } from '../../api/read';
import { Button, ErrorState, SectionTitle, Segmented, Skeleton, Text } from '../../ui';
import { space } from '../../ui/theme';
import { useLessonTitle } from '../lesson/title';
import { useSummaries } from '../summary/published';
import { EarlierCard } from './EarlierCard';
import { earlierLessons, EMPTY_TEXT, passes, type EarlierFilter } from './earlier';
import type { useLessonWindow } from './window';

const PAGE_SIZE = 40;

const FILTERS = [
  { id: 'all', label: 'Wszystkie' },
  { id: 'withSummary', label: 'Z podsumowaniem' },
  { id: 'withTasks', label: 'Z zadaniami' },
] as const;

type Props = Pick<ReturnType<typeof useLessonWindow>, 'query' | 'lessons' | 'canReachFurther' | 'reachFurther'> & {
  now: Date;
};

export function EarlierLessons({ query, lessons, canReachFurther, reachFurther, now }: Props) {
  const titleOf = useLessonTitle();
  const summaries = useSummaries();
  const [filter, setFilter] = useState<EarlierFilter>('all');
  const [shown, setShown] = useState(PAGE_SIZE);
  if (!lessons) return isWaiting(query) && <Skeleton rows={3} height={64} />;

  const rows = earlierLessons(lessons, now)
    .map((lesson) => ({ lesson, summary: summaries.of(lesson.id) }))
    .filter(({ summary }) => passes(filter, summary));
  const isAllShown = rows.length <= shown;
  const isReaching = query.isFetching && isAllShown;
  const isUnsure = filter !== 'all' && (summaries.isLoading || summaries.isError);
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
      {rows.length === 0 && !isUnsure && <Text tone="muted">{EMPTY_TEXT[filter]}</Text>}
      {isUnsure && summaries.isLoading && <Skeleton rows={3} height={64} />}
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
