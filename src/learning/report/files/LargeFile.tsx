import { StyleSheet } from 'react-native';
import { AuthorizedImage } from '#/files/open/AuthorizedImage';
import { Button, Pressable } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';
import { useReportFileKind } from './kind';
import type { ReportFileProps } from './SmallFile';

/** A photo large enough to read, or a recording as a button. */
export function LargeFile({ url, place, isOpening, isBusy, onOpen }: ReportFileProps) {
  const { c } = useTheme();
  const { isVoice, version, onFailed } = useReportFileKind(url);
  if (isVoice) {
    return (
      <Button
        size="sm"
        icon="paperclip"
        label={`Otwórz nagranie ${place}`}
        disabled={isBusy}
        loading={isOpening}
        onPress={() => onOpen(true)}
      />
    );
  }
  return (
    <Pressable
      role="button"
      aria-label={`Załącznik ${place}`}
      aria-busy={isOpening}
      disabled={isBusy}
      onPress={() => onOpen(false)}
      style={[styles.photo, { backgroundColor: c.fill }, isOpening && { opacity: 0.5 }]}
    >
      <AuthorizedImage
        key={version}
        url={url}
        contentFit="contain"
        style={StyleSheet.absoluteFill}
        onFailed={onFailed}
      />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  photo: { aspectRatio: 4 / 3, marginTop: space.xs, overflow: 'hidden', borderRadius: radius.panel },
});
