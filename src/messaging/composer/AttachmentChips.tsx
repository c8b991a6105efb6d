import { ScrollView, StyleSheet } from 'react-native';
import { FileRow } from '#/files/FileRow';
import { space } from '#/ui/theme';
import { chipAccessibilityLabel, chipMeta } from '../drafts/rules';
import type { DraftAttachment } from '../drafts/store';

type AttachmentChipsProps = {
  drafts: readonly DraftAttachment[];
  onRemove: (localId: string) => void;
  onRetry: (localId: string) => void;
};

/** The files that go with the message, in a row above its text. */
export function AttachmentChips({ drafts, onRemove, onRetry }: AttachmentChipsProps) {
  return (
    drafts.length > 0 && (
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="always"
        role="list"
        aria-label="Załączniki wiadomości"
        style={styles.strip}
        contentContainerStyle={styles.chips}
      >
        {drafts.map((draft) => (
          <FileRow
            key={draft.localId}
            item={draft}
            meta={chipMeta(draft)}
            label={chipAccessibilityLabel(draft)}
            onRemove={() => onRemove(draft.localId)}
            onRetry={() => onRetry(draft.localId)}
            style={styles.chip}
          />
        ))}
      </ScrollView>
    )
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  chips: { gap: 6, paddingHorizontal: space.md },
  chip: { width: 232, gap: space.sm },
});
