import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { announce } from '../../platform/announce';
import { ImageView } from '../../platform/ImageView';
import { IconButton, Pressable, ProgressBar, Text, useFontScale } from '../../ui';
import { radius, space, useTheme } from '../../ui/theme';
import { isFileBusy } from '../queue/queue';
import { fileMeta, percentOf, type StudentFileItem } from '../student/item';
import { FileName } from './FileName';
import { FileTile, TILE_PICTURE } from './FileTile';

type Props = { item: StudentFileItem; onRemove: () => void; onRetry: () => void };

/** Says how the sending of a file ended. */
function useOutcomeRead(item: StudentFileItem, text: string) {
  const wasBusy = useRef(false);
  const busy = isFileBusy(item);
  useEffect(() => {
    if (wasBusy.current && !busy) announce(text);
    wasBusy.current = busy;
  }, [busy, text]);
}

export function FileRow({ item, onRemove, onRetry }: Props) {
  const { c } = useTheme();
  const { name, kind, uri, status, failure, progress } = item;
  const failed = status === 'error';
  const isRow = useFontScale() < 1.4;
  const meta = fileMeta(item);
  const text = `${name}, ${meta}`;
  useOutcomeRead(item, text);
  const bar = {
    role: 'progressbar',
    'aria-valuemin': 0,
    'aria-valuemax': 100,
    'aria-valuenow': percentOf(item),
  } as const;

  return (
    <View
      role="listitem"
      style={[styles.row, { backgroundColor: c.fill, borderColor: failed ? c.dangerBd : c.border }]}
    >
      <FileTile
        kind={kind}
        picture={kind === 'IMAGE' && <ImageView source={uri} contentFit="cover" style={TILE_PICTURE} />}
      />
      <View style={styles.texts}>
        <View accessible aria-label={text} {...(status === 'uploading' ? bar : { role: 'group' })}>
          <FileName hidden name={name} />
        </View>
        <View style={isRow && styles.state}>
          <Text aria-hidden variant="caption" tone={failed ? 'danger' : 'muted'} numberOfLines={2} style={styles.meta}>
            {meta}
          </Text>
          {failed && failure?.retryable && (
            <Pressable
              role="button"
              aria-label={`Ponów wysyłanie ${name}`}
              onPress={onRetry}
              hitSlop={{ top: 16, bottom: 16, left: 10, right: 12 }}
            >
              <Text variant="caption" weight={600} tone="accent">
                {isRow ? ' · Ponów' : 'Ponów'}
              </Text>
            </Pressable>
          )}
        </View>
        {status === 'uploading' && <ProgressBar value={progress} />}
      </View>
      <IconButton ghost icon="x" label={`Usuń ${name}`} onPress={onRemove} />
    </View>
  );
}

const styles = StyleSheet.create({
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
  state: { flexDirection: 'row', alignItems: 'flex-end' },
  meta: { flexShrink: 1 },
});
