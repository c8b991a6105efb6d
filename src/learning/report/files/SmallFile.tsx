import { StyleSheet } from 'react-native';
import { AuthorizedImage } from '#/files/open/AuthorizedImage';
import { Icon, Pressable } from '#/ui';
import { radius, useTheme } from '#/ui/theme';
import { useReportFileKind } from './kind';

export type ReportFileProps = {
  url: string;
  /** Counts from 1. */
  place: number;
  isOpening: boolean;
  /** This file or another is being opened. */
  isBusy: boolean;
  onOpen: (isVoice: boolean) => void;
};

/** A photo or a recording as a tile. */
export function SmallFile({ url, place, isOpening, isBusy, onOpen }: ReportFileProps) {
  const { c } = useTheme();
  const { isVoice, version, onFailed } = useReportFileKind(url);
  return (
    <Pressable
      role="button"
      aria-label={`${isVoice ? 'Otwórz nagranie' : 'Otwórz zdjęcie'} ${place}`}
      aria-busy={isOpening}
      aria-disabled={isBusy}
      disabled={isBusy}
      onPress={() => onOpen(isVoice)}
      style={[styles.tile, { backgroundColor: c.fill }, isBusy && !isOpening && { opacity: 0.5 }]}
    >
      {isVoice ? (
        <Icon name="mic" size={24} color={c.muted} />
      ) : (
        <AuthorizedImage key={version} url={url} style={StyleSheet.absoluteFill} onFailed={onFailed} />
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tile: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: radius.panel,
  },
});
