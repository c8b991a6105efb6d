import { StyleSheet, View } from 'react-native';
import { AuthorizedImage } from '#/files/open/AuthorizedImage';
import { useOpenFile } from '#/files/open/open';
import { ErrorText, Button, Pressable, Icon } from '#/ui';
import { FormContext } from '#/ui/form';
import { space, radius, useTheme } from '#/ui/theme';
import { openableReportFile, reportFileUrl, useReportFileKind } from './files';

type Props = {
  reportId: string;
  attachmentIds: readonly string[];
  /** For who has to read what the photos show. */
  large?: boolean;
};

/** The photos and recordings of a report. */
export function ReportFiles({ reportId, attachmentIds, large = false }: Props) {
  const { openingId, failure, open } = useOpenFile();
  if (attachmentIds.length === 0) return null;
  const File = large ? LargeFile : SmallFile;
  return (
    // A file that is being opened is no form that is being sent.
    <FormContext value={null}>
      <View style={{ gap: large ? space.md : space.xs }}>
        <View style={large ? styles.column : styles.tiles}>
          {attachmentIds.map((id, index) => (
            <File
              key={id}
              url={reportFileUrl(reportId, id)}
              place={index + 1}
              isOpening={openingId === id}
              isBusy={openingId !== null}
              onOpen={(isVoice) => void open(openableReportFile(reportId, id, index, isVoice))}
            />
          ))}
        </View>
        {failure !== null && <ErrorText live>Nie udało się otworzyć pliku.</ErrorText>}
      </View>
    </FormContext>
  );
}

type ReportFileProps = {
  url: string;
  /** Counts from 1. */
  place: number;
  isOpening: boolean;
  /** This file or another is being opened. */
  isBusy: boolean;
  onOpen: (isVoice: boolean) => void;
};

/** A photo or a recording as a tile. */
function SmallFile({ url, place, isOpening, isBusy, onOpen }: ReportFileProps) {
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

/** A photo large enough to read, or a recording as a button. */
function LargeFile({ url, place, isOpening, isBusy, onOpen }: ReportFileProps) {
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
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  column: { gap: space.md },
  tile: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: radius.panel,
  },
  photo: { aspectRatio: 4 / 3, marginTop: space.xs, overflow: 'hidden', borderRadius: radius.panel },
});
