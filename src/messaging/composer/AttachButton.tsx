import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { MAX_FILE_BYTES } from '#/files/mime';
import type { PickSource } from '#/files/pick';
import { MAX_IMAGE_SIDE } from '#/files/prepare-image';
import { formatBytes } from '#/files/texts';
import { useAuth } from '#/session/auth';
import { IconButton, Icon, Pressable, Sheet, Text, WithEnd, type GlyphName } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';
import { freeStorageBytes, useTenantUsage } from '../attachments/queries';
import { MAX_ATTACHMENTS } from '../attachments/rules';
import { pickInto, useIsPicking } from '../drafts/actions';
import { useDrafts } from '../drafts/store';

/** By then the sheet is closing, so the picker doesn't open below it. */
const SHEET_LEAVES_MS = 50;

type AttachButtonProps = {
  conversationId: string;
  allowCamera: boolean;
  /** Runs its argument once keyboard and emoji panel are out of the sheet's way. */
  clearAway: (open: () => void) => void;
};

export function AttachButton({ conversationId, allowCamera, clearAway }: AttachButtonProps) {
  const isAdmin = useAuth().user?.isAdmin ?? false;
  const { length } = useDrafts(conversationId);
  // The phone opens no second picker while it still copies what was chosen in the first.
  const isPicking = useIsPicking(conversationId);
  const [isOpen, setOpen] = useState(false);

  const pick = (source: PickSource) => {
    setOpen(false);
    setTimeout(() => void pickInto(conversationId, source), SHEET_LEAVES_MS);
  };

  return (
    <>
      <IconButton
        ghost
        round
        icon="plus"
        label={`Dodaj załącznik${length > 0 ? `, dodano ${length} z ${MAX_ATTACHMENTS}` : ''}`}
        disabled={isPicking}
        onPress={() => clearAway(() => setOpen(true))}
      />
      <AttachSheet
        open={isOpen}
        onClose={() => setOpen(false)}
        onPick={pick}
        remaining={MAX_ATTACHMENTS - length}
        allowCamera={allowCamera}
        showStorage={isAdmin}
      />
    </>
  );
}

type AttachSheetProps = {
  open: boolean;
  onClose: () => void;
  onPick: (source: PickSource) => void;
  /** How many files still fit into the message. */
  remaining: number;
  allowCamera: boolean;
  /** Whether the person sees how much room the school has left. */
  showStorage: boolean;
};

const SOURCES: { source: PickSource; label: string; icon: GlyphName }[] = [
  { source: 'camera', label: 'Aparat', icon: 'camera' },
  { source: 'library', label: 'Galeria', icon: 'image' },
  { source: 'document', label: 'Plik', icon: 'file' },
];

function AttachSheet({ open, onClose, onPick, remaining, allowCamera, showStorage }: AttachSheetProps) {
  const { c } = useTheme();
  const free = freeStorageBytes(useTenantUsage(open && showStorage).data);
  const isFull = remaining < 1;

  return (
    <Sheet open={open} onClose={onClose} title="Dodaj do wiadomości" wide="dialog">
      <View style={styles.tiles}>
        {SOURCES.filter(({ source }) => allowCamera || source !== 'camera').map(({ source, label, icon }) => (
          <Pressable
            key={source}
            role="button"
            aria-label={label}
            aria-disabled={isFull}
            disabled={isFull}
            onPress={() => onPick(source)}
            style={({ pressed }) => [
              styles.tile,
              { borderColor: c.border, backgroundColor: pressed ? c.hover : c.fill, opacity: isFull ? 0.45 : 1 },
            ]}
          >
            <Icon name={icon} size={24} />
            <Text variant="caption" weight={600}>
              {label}
            </Text>
          </Pressable>
        ))}
      </View>
      {isFull && (
        <Text variant="caption" tone="warn">
          {`Wiadomość ma już ${MAX_ATTACHMENTS} plików. Usuń któryś, żeby dodać kolejny.`}
        </Text>
      )}
      <View style={[styles.panel, { borderColor: c.line }]}>
        <InfoRow icon="image" text={`Zdjęcia zmniejszamy do ${MAX_IMAGE_SIDE} px`} note="zwykle < 1 MB" />
        <InfoRow icon="file" text={`Pliki do ${formatBytes(MAX_FILE_BYTES)}, do ${MAX_ATTACHMENTS} na wiadomość`} />
        {showStorage && free !== null && (
          <InfoRow icon="database" text={`Szkoła ma ${formatBytes(free)} wolnego miejsca`} />
        )}
      </View>
    </Sheet>
  );
}

function InfoRow({ icon, text, note }: { icon: GlyphName; text: string; note?: string }) {
  const { c } = useTheme();
  return (
    <View accessible role="group" aria-label={note ? `${text}, ${note}` : text} style={styles.row}>
      <Icon name={icon} size={16} color={c.muted} />
      <WithEnd
        end={
          note && (
            <Text variant="caption" tone="muted">
              {note}
            </Text>
          )
        }
        style={styles.texts}
      >
        <Text style={styles.text}>{text}</Text>
      </WithEnd>
    </View>
  );
}

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', gap: 10 },
  tile: {
    flex: 1,
    minHeight: 96,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.sm,
    borderWidth: 1,
    borderRadius: radius.card,
  },
  panel: { gap: space.md, padding: space.md, borderWidth: 1, borderRadius: radius.panel },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  texts: { flex: 1 },
  text: { lineHeight: 18 },
});
