import { useEffect, useRef, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { ImageView } from '#/platform/files/ImageView';
import { announce } from '#/platform/reading/announce';
import { IconButton, Pressable, ProgressLine, Text, useFontScale, Icon } from '#/ui';
import { useIsSending } from '#/ui/form';
import { space, useTheme, radius } from '#/ui/theme';
import { FileName } from './FileName';
import { isFileBusy, percentOf, type QueuedFile } from './upload';

const TILE = 40;

/** The square at the start of a file's row: its picture, or an icon for its kind. */
export function FileTile({ kind, picture }: { kind: string; picture?: ReactNode }) {
  const { c } = useTheme();
  return (
    <View style={[fileRow.tile, { backgroundColor: c.chipBg }]}>
      {picture || <Icon name={kind === 'AUDIO' ? 'mic' : 'file'} size={18} color={c.chipFg} />}
    </View>
  );
}

/** The look of any row that shows a file. */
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
  tile: {
    width: TILE,
    height: TILE,
    borderRadius: radius.field,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  picture: { width: TILE, height: TILE },
  texts: { flex: 1, minWidth: 0, gap: 2 },
});

type Props = {
  item: QueuedFile & { kind: string };
  /** The file's progress, shown below its name. */
  meta: string;
  /** The same for screen readers, including the name. */
  label?: string;
  onRemove: () => void;
  onRetry: () => void;
  style?: StyleProp<ViewStyle>;
};

/** Tells screen readers whether the file was sent. */
function useOutcomeRead(item: QueuedFile, text: string) {
  const wasBusy = useRef(false);
  const busy = isFileBusy(item);
  useEffect(() => {
    if (wasBusy.current && !busy) announce(text);
    wasBusy.current = busy;
  }, [busy, text]);
}

/** A file that is being sent, in a form or with a message. */
export function FileRow({ item, meta, label = `${item.name}, ${meta}`, onRemove, onRetry, style }: Props) {
  const { c } = useTheme();
  const { name, kind, uri, status, failure, progress } = item;
  const failed = status === 'error';
  const isRow = useFontScale() < 1.1;
  useOutcomeRead(item, label);
  const bar = {
    role: 'progressbar',
    'aria-valuemin': 0,
    'aria-valuemax': 100,
    'aria-valuenow': percentOf(item),
  } as const;

  return (
    <View
      role="listitem"
      style={[fileRow.row, { backgroundColor: c.fill, borderColor: failed ? c.dangerBd : c.border }, style]}
    >
      <FileTile
        kind={kind}
        picture={kind === 'IMAGE' && <ImageView source={uri} contentFit="cover" style={fileRow.picture} />}
      />
      <View style={[fileRow.texts, styles.texts]}>
        <View accessible aria-label={label} {...(status === 'uploading' ? bar : { role: 'group' })}>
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
        {status === 'uploading' && <ProgressLine value={progress} />}
      </View>
      <IconButton ghost icon="x" label={`Usuń ${name}`} disabled={useIsSending()} onPress={onRemove} />
    </View>
  );
}

const styles = StyleSheet.create({
  // The button that follows has space around its icon.
  texts: { marginRight: -space.sm },
  state: { flexDirection: 'row', alignItems: 'flex-end' },
  meta: { flexShrink: 1 },
});
