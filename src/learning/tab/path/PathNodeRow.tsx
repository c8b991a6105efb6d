import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isTest } from '#/learning/path/build';
import { currentNodeMeta, nodeA11yLabel, nodeMeta } from '#/learning/path/labels';
import type { PathRow } from '#/learning/path/rows';
import type { PathNode } from '#/learning/path/types';
import { haptic } from '#/platform/touch/haptics';
import { Chip, Pressable, Text, Breathe } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';
import { Connector, COLUMN, ROW, RING } from './Connector';
import { nodeLook, NodeRing } from './NodeRing';

/** How far the halo lies outside the ring. */
const OUTSIDE = 6;

type PathNodeRowProps = {
  row: Extract<PathRow, { type: 'node' }>;
  byClasses: boolean;
  selfPaced?: boolean;
  onOpen: (node: PathNode) => void;
  /** Says more of the lesson than the path itself knows. */
  meta?: string;
};

/** One lesson of the path. */
export function PathNodeRow({ row, byClasses, selfPaced = false, onOpen, meta }: PathNodeRowProps) {
  const { c } = useTheme();
  const [height, setHeight] = useState(ROW);
  const { node, current, next, x } = row;
  const look = nodeLook(node, current, selfPaced);
  const asksReview = node.due > 0 && !['test', 'locked', 'empty'].includes(node.state);
  const ownMeta = current && !selfPaced ? currentNodeMeta(node, byClasses) : nodeMeta(node, selfPaced);
  const label =
    isTest(node) && meta
      ? `${node.title}, ${meta.toLowerCase()}`
      : `${nodeA11yLabel(node, current, byClasses, selfPaced)}${next ? ', następna' : ''}`;

  return (
    <Pressable
      role="button"
      aria-label={label}
      accessibilityHint={isTest(node) ? 'Otwiera sprawdzian' : 'Otwiera lekcję'}
      onPress={() => {
        haptic.select();
        onOpen(node);
      }}
      onLayout={({ nativeEvent }) => setHeight(Math.max(ROW, Math.round(nativeEvent.layout.height)))}
      style={() => styles.row}
    >
      {({ pressed }) => (
        <>
          {(current || pressed) && (
            <View
              style={[
                styles.back,
                { backgroundColor: pressed ? c.hover : c.surface, borderColor: current ? c.lesBd : 'transparent' },
              ]}
            />
          )}
          <Connector {...row} height={height} />
          <View style={{ width: COLUMN - x, marginLeft: x }}>
            {current && <Halo />}
            <NodeRing id={node.lessonId} {...look} />
          </View>
          <View style={[styles.texts, look.dim && styles.dim]}>
            {(current || next) && (
              <Text variant="label" upper tone={current ? 'info' : 'muted3'}>
                {current ? 'Tu jesteś' : 'Następna'}
              </Text>
            )}
            <Text variant="row" weight={current ? 700 : 500} tone={look.dim ? 'muted' : 'text'} numberOfLines={2}>
              {node.title}
            </Text>
            <Text variant="caption" tone="muted3" numberOfLines={current ? 2 : 1}>
              {meta ?? ownMeta}
            </Text>
            {asksReview && <Chip label={`${node.due} do powtórki`} tone="warn" icon="repeat" />}
          </View>
        </>
      )}
    </Pressable>
  );
}

/** Breathes around the lesson that the student is at. */
function Halo() {
  const { c } = useTheme();
  return <Breathe style={[styles.halo, { borderColor: c.lesBd }]} />;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md, minHeight: ROW },
  // Reaches out of the column, so that the circle stands in line with the others.
  back: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: -space.md,
    borderWidth: 1,
    borderRadius: radius.tileLg,
    pointerEvents: 'none',
  },
  halo: {
    position: 'absolute',
    top: -OUTSIDE,
    left: -OUTSIDE,
    width: RING + 2 * OUTSIDE,
    height: RING + 2 * OUTSIDE,
    borderWidth: 3,
    borderRadius: RING / 2 + OUTSIDE,
    pointerEvents: 'none',
  },
  texts: { flex: 1, minWidth: 0, gap: 2, paddingVertical: space.sm, paddingRight: space.sm },
  dim: { opacity: 0.72 },
});
