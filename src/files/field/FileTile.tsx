import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';

/** The square at the beginning of a file's row: its picture, or what it is. */
export function FileTile({ kind, picture }: { kind: string; picture?: ReactNode }) {
  const { c } = useTheme();
  return (
    <View style={[styles.tile, { backgroundColor: c.chipBg }]}>
      {picture || <Icon name={kind === 'AUDIO' ? 'mic' : 'file'} size={18} color={c.chipFg} />}
    </View>
  );
}

const SIZE = 40;

const styles = StyleSheet.create({
  tile: {
    width: SIZE,
    height: SIZE,
    borderRadius: radius.field,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
});

/** For the picture inside. */
export const TILE_PICTURE = { width: SIZE, height: SIZE };

/** For the row that begins with it, and for the texts beside it. */
export const fileRow = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 60,
    paddingVertical: space.sm,
    paddingLeft: space.sm,
    borderWidth: 1,
    borderRadius: radius.panel,
  },
  texts: { flex: 1, minWidth: 0, gap: 2 },
});
