import { ActivityIndicator, View } from 'react-native';
import { ErrorState } from '../states/ErrorState';
import { space, useTheme } from '../theme';
import { LongList, type LongListProps } from './LongList';

/** A read that comes page after page, as `useInfiniteQuery` gives it. */
type Pages = {
  hasNextPage: boolean;
  isFetching: boolean;
  isFetchingNextPage: boolean;
  isFetchNextPageError: boolean;
  fetchNextPage: () => Promise<unknown>;
  refetch: () => Promise<unknown>;
};

type PagedListProps<Row> = Omit<LongListProps<Row>, 'onRefresh' | 'onEndReached' | 'ListFooterComponent'> & {
  pages: Pages;
};

/** A long list that fetches its next page half a screen before its end. A page that fails can be asked for again. */
export function PagedList<Row>({ pages, ...list }: PagedListProps<Row>) {
  const { c } = useTheme();
  const next = () => void pages.fetchNextPage();
  return (
    <LongList
      {...list}
      onRefresh={pages.refetch}
      onEndReachedThreshold={0.5}
      onEndReached={() => {
        if (pages.hasNextPage && !pages.isFetching && !pages.isFetchNextPageError) next();
      }}
      ListFooterComponent={
        <View style={{ paddingVertical: space.lg }}>
          {pages.isFetchingNextPage && <ActivityIndicator aria-label="Ładowanie" color={c.muted} />}
          {pages.isFetchNextPageError && !pages.isFetchingNextPage && <ErrorState compact onRetry={next} />}
        </View>
      }
    />
  );
}
