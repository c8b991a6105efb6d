import { StyleSheet } from 'react-native';
import { AuthorizedImage } from '../../files/open/AuthorizedImage';
import { useOpenFile } from '../../files/open/use-open-file';
import { openableReportFile, reportFileUrl } from '../../learning/report/files/addresses';
import { useReportFileKind } from '../../learning/report/files/kind';
import { Button, ErrorText, Pressable } from '../../ui';
import { radius, space, useTheme } from '../../ui/theme';

type Props = { reportId: string; attachmentIds: readonly string[] };

/** Photos large enough to read, recordings as buttons. */
export function ReportAttachments({ reportId, attachmentIds }: Props) {
  const { openingId, failure, open } = useOpenFile();
  return (
    <>
      {attachmentIds.map((id, place) => (
        <Attachment
          key={id}
          url={reportFileUrl(reportId, id)}
          place={place + 1}
          isOpening={openingId === id}
          isBusy={openingId !== null}
          onOpen={(isVoice) => void open(openableReportFile(reportId, id, place, isVoice))}
        />
      ))}
      {failure !== null && <ErrorText live>Nie udało się otworzyć pliku.</ErrorText>}
    </>
  );
}

type AttachmentProps = {
  url: string;
  place: number;
  isOpening: boolean;
  isBusy: boolean;
  onOpen: (isVoice: boolean) => void;
};

function Attachment({ url, place, isOpening, isBusy, onOpen }: AttachmentProps) {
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
