import { StyleSheet, View } from 'react-native';
import { useNow } from '#/platform/clock';
import { Icon, Text, WithEnd } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';
import { classDateLabel } from '../dates';
import type { PathNode } from '../path/types';

const GAP = null;

/** The two ends of a long road. */
const shortRoad = (road: readonly PathNode[]): (PathNode | null)[] =>
  road.length > 5 ? [...road.slice(0, 2), GAP, ...road.slice(-2)] : [...road];

type Props = { nextClassAt: string | null; road: readonly PathNode[]; isSelfPaced: boolean; isEnded: boolean };

function titleOf({ isSelfPaced, isEnded }: Pick<Props, 'isSelfPaced' | 'isEnded'>) {
  if (isSelfPaced) return 'Odblokuje się po zaliczeniu poprzedniej.';
  return isEnded ? 'Kurs zakończony.' : 'Treść pojawi się po zajęciach.';
}

/** Why the lesson is closed, and the way to it. */
export function LockedPanel({ nextClassAt, road, isSelfPaced, isEnded }: Props) {
  const { c } = useTheme();
  const now = useNow();
  const hasClasses = !isSelfPaced && !isEnded;
  return (
    <View style={[styles.panel, { borderColor: c.border2 }]}>
      <View style={[styles.lock, { backgroundColor: c.fill }]}>
        <Icon name="lock" size={20} color={c.muted} />
      </View>
      <Text variant="row" tone="hi" weight={600} align="center">
        {titleOf({ isSelfPaced, isEnded })}
      </Text>
      {isEnded && !isSelfPaced && (
        <Text tone="muted" align="center">
          Tej lekcji nie zaczęliście na zajęciach.
        </Text>
      )}
      {road.length > 1 && <Road road={road} isSelfPaced={isSelfPaced} />}
      {hasClasses && (
        <View style={styles.next}>
          {nextClassAt && <Icon name="calendar" size={14} color={c.muted} />}
          <Text variant="caption" tone="muted" align="center" style={{ flexShrink: 1 }}>
            {nextClassAt
              ? `Najbliższe zajęcia ${classDateLabel(nextClassAt, now, true)}`
              : 'Odblokuje się po zajęciach.'}
          </Text>
        </View>
      )}
    </View>
  );
}

function Road({ road, isSelfPaced }: Pick<Props, 'road' | 'isSelfPaced'>) {
  const { c } = useTheme();
  const [first, last] = [road[0], road.at(-1)];
  const place = (node: PathNode) => {
    if (node === last) return 'ta lekcja';
    if (node !== first) return null;
    if (isSelfPaced) return 'tu jesteś';
    return node.classState === 'current' ? 'w toku' : 'następna';
  };
  return (
    <View
      accessible
      aria-label={`Droga do tej lekcji: ${road.map(({ title }) => title).join(', ')}`}
      style={[styles.road, { backgroundColor: c.fill }]}
    >
      <Text variant="label" upper tone="muted2">
        Droga do tej lekcji
      </Text>
      {shortRoad(road).map((node) =>
        node ? (
          <View key={node.lessonId} style={styles.step}>
            <View style={[styles.mark, { backgroundColor: node === first ? c.lesBg : c.border2 }]}>
              {node === last && <Icon name="lock" size={9} color={c.muted} />}
            </View>
            <WithEnd
              end={
                place(node) && (
                  <Text variant="caption" tone={node === first ? 'info' : 'muted'}>
                    {place(node)}
                  </Text>
                )
              }
              style={styles.grow}
            >
              <Text
                numberOfLines={2}
                weight={node === first || node === last ? 600 : 400}
                tone={node === last ? 'muted' : 'text'}
              >
                {node.title}
              </Text>
            </WithEnd>
          </View>
        ) : (
          <Text key="gap" variant="caption" tone="muted" style={styles.gap}>
            …
          </Text>
        ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    alignItems: 'center',
    gap: space.sm,
    padding: space.lg,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: radius.card,
  },
  lock: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
  road: { alignSelf: 'stretch', gap: space.sm, padding: space.md, borderRadius: radius.panel },
  step: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  mark: { width: 16, height: 16, alignItems: 'center', justifyContent: 'center', borderRadius: 8 },
  next: { flexDirection: 'row', alignItems: 'center', gap: space.xs },
  grow: { flex: 1 },
  gap: { marginLeft: 24 },
});
