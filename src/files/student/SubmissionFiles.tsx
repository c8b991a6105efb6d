import { View } from 'react-native';
import { ErrorText, Icon, Pressable, Text } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import { FileName } from '../FileName';
import { fileRow, FileTile } from '../FileRow';
import { AuthorizedImage } from '../open/AuthorizedImage';
import { useOpenFile } from '../open/open';
import { formatBytes } from '../texts';
import { openableSubmissionFile, submissionAttachmentUrl, type SubmittedFile } from './api';

type Props = { submissionId: string; files: readonly SubmittedFile[] };

type RowProps = { submissionId: string; file: SubmittedFile; openingId: string | null; onPress: () => void };

function SubmittedFileRow({ submissionId, file, openingId, onPress }: RowProps) {
  const { c } = useTheme();
  const { id, fileName, kind, sizeBytes, hasThumb } = file;
  const isOpening = openingId === id;
  return (
    <Pressable
      role="button"
      aria-label={`Otwórz ${fileName}`}
      aria-busy={isOpening}
      aria-disabled={openingId !== null}
      disabled={openingId !== null}
      onPress={onPress}
      style={({ pressed }) => [
        fileRow.row,
        { paddingRight: space.md, borderColor: c.border, backgroundColor: pressed ? c.hover : c.fill },
        openingId !== null && !isOpening && { opacity: 0.5 },
      ]}
    >
      <FileTile
        kind={kind}
        picture={
          kind === 'IMAGE' &&
          hasThumb && (
            <AuthorizedImage url={submissionAttachmentUrl(submissionId, id, 'thumb')} style={fileRow.picture} />
          )
        }
      />
      <View style={fileRow.texts}>
        <FileName name={fileName} />
        <Text variant="caption" tone="muted">
          {isOpening ? 'Pobieram…' : formatBytes(sizeBytes)}
        </Text>
      </View>
      <Icon name="download" size={18} color={c.muted} />
    </Pressable>
  );
}

/** The files of a hand-in. Pressing one opens it in another app. */
export function SubmissionFiles({ submissionId, files }: Props) {
  const { openingId, failure, open } = useOpenFile();
  if (files.length === 0) return null;
  return (
    <View style={{ gap: space.sm }}>
      {files.map((file) => (
        <View key={file.id} style={{ gap: space.xs }}>
          {file.gone ? (
            <Text variant="caption" tone="muted">{`${file.fileName} — plik został usunięty`}</Text>
          ) : (
            <SubmittedFileRow
              submissionId={submissionId}
              file={file}
              openingId={openingId}
              onPress={() => void open(openableSubmissionFile(submissionId, file))}
            />
          )}
          {file.note && (
            <Text variant="caption" tone="muted">
              {file.note}
            </Text>
          )}
        </View>
      ))}
      {failure != null && <ErrorText live>Nie udało się otworzyć pliku. Spróbuj ponownie.</ErrorText>}
    </View>
  );
}
