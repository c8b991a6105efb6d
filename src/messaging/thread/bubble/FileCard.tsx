/*
 * Draws one attached file as a card that downloads and opens it on a press. The file's expiry and
 * the local flag decide whether it can be opened, and the colours, role and hint follow from that.
 * A press hands the attachment to useOpenFile, whose openingId and failure come back as the
 * spinner and the error text under the card. A long press goes to the caller's handler and works
 * even on a card that cannot be opened.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { messagingErrorMessage } from '#/api/refusals';
import { FileName } from '#/files/FileName';
import { useOpenFile } from '#/files/open/open';
import { openableAttachment } from '#/messaging/attachments/queries';
import { fileMeta } from '#/messaging/attachments/rules';
import type { MessageAttachment } from '#/messaging/messages/types';
import { Icon, Pressable, Text } from '#/ui';
import { useReadOut } from '#/ui/controls/FormError';
import { radius, useTheme } from '#/ui/theme';
import { MESSAGE_LONG_PRESS_MS } from './rules';

type Props = {
  conversationId: string;
  file: MessageAttachment;
  mine: boolean;
  local: boolean;
  onLongPress?: () => void;
};

/** A file that another app opens. */
export function FileCard({ conversationId, file, mine, local, onLongPress }: Props) {
  const { c } = useTheme();
  const { openingId, failure, open } = useOpenFile();
  const { id, fileName, expired } = file;
  const canOpen = !expired && !local;
  // The spinner belongs to this file only, hence the comparison of ids.
  const isBusy = openingId === id;
  const meta = expired ? 'Plik wygasł' : fileMeta(file);
  // Expiry is tested first, so an expired file looks the same grey in one's own and in other
  // people's messages.
  const [ink, faintInk] = expired ? [c.muted3, c.muted3] : mine ? [c.limeInk, c.limeInk2] : [c.text, c.muted3];
  const fill = expired ? c.fill : mine ? c.limeTint : c.surface;
  const problem = failure === null ? null : messagingErrorMessage(failure, 'Nie udało się otworzyć pliku.');
  // Called on every render, also with null, because a hook must not be called conditionally.
  useReadOut(problem);
  // The card is disabled only if it can neither be opened nor long-pressed. An expired file with
  // onLongPress therefore still receives presses, which is why onPress tests canOpen again and
  // aria-disabled is set separately.
  return (
    <View>
      <Pressable
        role={canOpen ? 'button' : 'group'}
        aria-label={`Plik ${fileName}, ${meta}`}
        aria-busy={isBusy}
        aria-disabled={!canOpen}
        accessibilityHint={canOpen ? 'Pobiera plik i otwiera go w innej aplikacji' : undefined}
        disabled={!canOpen && !onLongPress}
        delayLongPress={MESSAGE_LONG_PRESS_MS}
        onLongPress={onLongPress}
        onPress={() => canOpen && void open(openableAttachment(conversationId, file))}
        style={[
          styles.card,
          { backgroundColor: fill, borderColor: mine && !expired ? c.limeTint : c.line },
          expired && { opacity: 0.75 },
        ]}
      >
        <View style={[styles.icon, { backgroundColor: expired ? c.hover : c.chipBg }]}>
          <Icon name="file" size={16} strokeWidth={2} color={expired ? c.muted3 : c.chipFg} />
        </View>
        <View style={styles.texts}>
          <FileName name={fileName} color={ink} />
          <Text variant="micro" weight={400} tone="inherit" numberOfLines={1} style={{ color: faintInk }}>
            {meta}
          </Text>
        </View>
        {canOpen &&
          (isBusy ? (
            <ActivityIndicator size={16} color={faintInk} aria-hidden />
          ) : (
            <Icon name="download" size={16} strokeWidth={2} color={faintInk} />
          ))}
      </Pressable>
      {problem && (
        <Text variant="label" tone={mine ? 'inherit' : 'danger'} style={mine && { color: c.limeInk }}>
          {problem}
        </Text>
      )}
    </View>
  );
}

/**
 * The zero minWidth on the texts lets a long file name shrink instead of pushing the download icon
 * out of the card.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minWidth: 220,
    minHeight: 52,
    paddingVertical: 8,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: radius.tile,
  },
  icon: { width: 34, height: 34, alignItems: 'center', justifyContent: 'center', borderRadius: 9 },
  texts: { flex: 1, minWidth: 0 },
});
