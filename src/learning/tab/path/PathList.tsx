import { useRef, useState, type ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { hasFailed, isWaiting } from '#/api/read';
import { createStore } from '#/api/store';
import { curriculumErrorText } from '#/courses/curriculum/rules';
import type { PathRow } from '#/learning/path/rows';
import type { PathNode } from '#/learning/path/types';
import { ErrorState, LongList, SectionTitle, Skeleton, Text, useReducedMotion, type LongListRef } from '#/ui';
import { space, useWindowClass } from '#/ui/theme';
import type { LearnCourse } from '../queries';
import { HERE_ROOM, HereButton } from './HereButton';
import { ModuleHeaderRow } from './ModuleHeaderRow';
import { PathNodeRow } from './PathNodeRow';

type PathListProps = {
  learn: LearnCourse;
  onOpen: (node: PathNode) => void;
  /** What stands above the path and scrolls with it. */
  header?: ReactElement;
  footer?: ReactElement;
  onRefresh?: () => unknown;
  /** It has a column of its own, and opens at the current lesson. */
  beside?: boolean;
};

/** How far down the current lesson comes to stand, as a share of the list's height. */
const PLACE = 0.3;

const typeOf = ({ type }: PathRow) => type;
const keyOf = ({ key }: PathRow) => key;
const NO_ROWS: PathRow[] = [];
const HALF_IN_VIEW = { itemVisiblePercentThreshold: 50 };

/** The lessons of the course, from the first to the last. */
export function PathList({ learn, onOpen, header, footer, onRefresh, beside = false }: PathListProps) {
  const { path, rows, metaOf } = learn;
  const { gutter, height } = useWindowClass();
  const reduced = useReducedMotion();
  const list = useRef<LongListRef<PathRow>>(null);
  const [visible] = useState(() => createStore<readonly number[]>([]));
  // At the top the button would lie over what one came for.
  const [isScrolled, setScrolled] = useState(false);
  const current = rows.findIndex((row) => row.type === 'node' && row.current);
  // Beside the rest of the tab nothing pushes it away.
  const waits = !beside && learn.isFirstLoad;
  const modules = path.modules.map(({ id }) => id);

  return (
    <View style={[styles.list, { marginHorizontal: -gutter }]}>
      <LongList
        ref={list}
        initialScrollIndex={beside && current > 0 ? current : undefined}
        initialScrollIndexParams={{ viewOffset: -PLACE * height }}
        data={waits ? NO_ROWS : rows}
        keyExtractor={keyOf}
        getItemType={typeOf}
        renderItem={({ item: row }) =>
          row.type === 'module' ? (
            <ModuleHeaderRow row={row} index={modules.indexOf(row.module.id)} selfPaced={path.selfPaced} />
          ) : (
            <PathNodeRow
              row={row}
              byClasses={path.byClasses}
              selfPaced={path.selfPaced}
              onOpen={onOpen}
              meta={metaOf(row.node)}
            />
          )
        }
        contentContainerStyle={{ paddingHorizontal: gutter, paddingBottom: beside ? space.xxl : HERE_ROOM }}
        ListHeaderComponent={
          <>
            {header}
            {!waits && <PathHeading {...learn} />}
          </>
        }
        ListFooterComponent={waits || learn.isPathLoading ? undefined : footer}
        onRefresh={onRefresh}
        onScroll={({ nativeEvent }) => setScrolled(nativeEvent.contentOffset.y > 0)}
        viewabilityConfig={HALF_IN_VIEW}
        onViewableItemsChanged={({ viewableItems }) =>
          visible.set(viewableItems.flatMap(({ index }) => (index === null ? [] : [index])))
        }
      />
      {!beside && isScrolled && (
        <HereButton
          row={current}
          visible={visible}
          onPress={() => void list.current?.scrollToIndex({ index: current, animated: !reduced, viewPosition: PLACE })}
        />
      )}
    </View>
  );
}

/** Begins the path, and says so where there is none. */
function PathHeading({ curriculum, rows, isPathLoading }: Pick<LearnCourse, 'curriculum' | 'rows' | 'isPathLoading'>) {
  const isLoading = isPathLoading || isWaiting(curriculum);
  return (
    <View style={{ gap: space.sm, paddingTop: space.xl, paddingBottom: space.sm }}>
      <SectionTitle title="Ścieżka lekcji" />
      {isLoading && <Skeleton rows={4} height={64} />}
      {hasFailed(curriculum) && (
        <ErrorState
          compact
          message={curriculumErrorText(curriculum.error, 'programu')}
          onRetry={() => void curriculum.refetch()}
        />
      )}
      {!isLoading && curriculum.data !== undefined && rows.length === 0 && (
        <Text tone="muted">Nauczyciel nie ułożył jeszcze programu kursu.</Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ list: { flex: 1 } });
