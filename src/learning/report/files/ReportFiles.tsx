import { StyleSheet, View } from 'react-native';
import { AuthorizedImage } from '../../../files/open/AuthorizedImage';
import { useOpenFile } from '../../../files/open/use-open-file';
import { ErrorText, Icon, Pressable } from '../../../ui';
import { radius, space, useTheme } from '../../../ui/theme';
import { openableReportFile, reportFileUrl } from './addresses';
import { useReportFileKind } from './kind';

type Props = { reportId: string; attachmentIds: readonly string[] };

/** The photos and recordings of a report. */
export function ReportFiles({ reportId, attachmentIds }: Props) {
  const { openingId, failure, open } = useOpenFile();
  if (attachmentIds.length === 0) return null;
  return (
    <View style={{ gap: space.xs }}>
      <View style={styles.tiles}>
        {attachmentIds.map((id, place) => (
          <ReportFile
            key={id}
            url={reportFileUrl(reportId, id)}
            place={place + 1}
            openingId={openingId}
            isOpening={openingId === id}
            onOpen={(isVoice) => void open(openableReportFile(reportId, id, place, isVoice))}
          />
        ))}
      </View>
      {failure !== null && <ErrorText live>Nie udało się otworzyć pliku.</ErrorText>}
    </View>
  );
}

type FileProps = {
  url: string;
  place: number;
  openingId: string | null;
  isOpening: boolean;
  onOpen: (isVoice: boolean) => void;
};

function ReportFile({ url, place, openingId, isOpening, onOpen }: FileProps) {
  const { c } = useTheme();
  const { isVoice, version, onFailed } = useReportFileKind(url);
  const isBusy = openingId !== null;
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
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  tile: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: radius.panel,
  },
});
