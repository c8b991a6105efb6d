import { StyleSheet, View } from 'react-native';
import { useOpenFile } from '#/files/open/open';
import { ErrorText } from '#/ui';
import { space } from '#/ui/theme';
import { openableReportFile, reportFileUrl } from './addresses';
import { LargeFile } from './LargeFile';
import { SmallFile } from './SmallFile';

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
  );
}

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  column: { gap: space.md },
});
