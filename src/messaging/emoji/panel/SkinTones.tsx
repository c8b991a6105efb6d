import { StyleSheet, View } from 'react-native';
import { useStore, createStore } from '#/api/store';
import { Icon, Pressable, Text, useFontScale } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';
import type { EmojiRecord } from '../dataset';
import { EmojiGlyph } from './EmojiGlyph';

/** By tone, from 0, which is the emoji's own yellow. */
const SKIN_TONE_NAMES = ['domyślny', 'jasny', 'średnio jasny', 'średni', 'średnio ciemny', 'ciemny'];
const SKIN_TONE_COLORS = ['#ffd08a', '#f3c58a', '#d9a066', '#b47a45', '#8a5a2b', '#5c3a1e'];

/** The tone in which all emoji that take one are offered, until the app ends. */
export const skinTonePref = createStore(0);

/** The skin tone of all emoji that take one. */
export function SkinTones() {
  const { c } = useTheme();
  const current = useStore(skinTonePref);
  return (
    <View
      role="radiogroup"
      aria-label="Odcień skóry"
      accessibilityHint="Przytrzymaj emoji, aby wybrać odcień dla jednego"
      style={styles.tones}
    >
      {SKIN_TONE_NAMES.map((name, tone) => (
        <Pressable
          key={name}
          role="radio"
          aria-label={`Odcień skóry: ${name}`}
          aria-checked={tone === current}
          hitSlop={{ top: 6, bottom: 6, left: 2, right: 2 }}
          onPress={() => skinTonePref.set(tone)}
          style={styles.target}
        >
          <View
            style={[
              styles.swatch,
              {
                backgroundColor: SKIN_TONE_COLORS[tone],
                borderColor: tone === current ? c.accentFg : 'transparent',
              },
            ]}
          />
        </Pressable>
      ))}
    </View>
  );
}

type OneToneProps = { entry: EmojiRecord; width: number; onPick: (glyph: string) => void; onCancel: () => void };

/** The skin tone of one emoji, just this time. */
export function OneSkinTone({ entry, width, onPick, onCancel }: OneToneProps) {
  const { c } = useTheme();
  return (
    <>
      <ToneCaption room={width - 302}>Wybierz odcień</ToneCaption>
      <View style={styles.tones}>
        {[entry.e, ...(entry.v ?? [])].map((glyph, tone) => (
          <Pressable
            key={glyph}
            role="button"
            aria-label={`${entry.n}, odcień ${SKIN_TONE_NAMES[tone]}`}
            onPress={() => onPick(glyph)}
            style={({ pressed }) => [styles.glyph, pressed && { backgroundColor: c.hover }]}
          >
            <EmojiGlyph>{glyph}</EmojiGlyph>
          </Pressable>
        ))}
      </View>
      <Pressable role="button" aria-label="Anuluj wybór odcienia" hitSlop={8} onPress={onCancel} style={styles.cancel}>
        <Icon name="x" size={14} strokeWidth={2} color={c.muted3} />
      </Pressable>
    </>
  );
}

/** The width of its longer word at the usual font size. */
const CAPTION_WIDTH = 46;

/** The label of the skin tones. It is left out where there is no room: the colours speak for themselves. */
export function ToneCaption({ room, children }: { room: number; children: string }) {
  const hasRoom = room >= CAPTION_WIDTH * useFontScale();
  return (
    <Text variant="label" tone="muted3" numberOfLines={2} style={styles.caption}>
      {hasRoom && children}
    </Text>
  );
}

const styles = StyleSheet.create({
  caption: { flex: 1 },
  tones: { flexDirection: 'row', gap: space.xs },
  target: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center' },
  swatch: { width: 20, height: 20, borderWidth: 2, borderRadius: 10 },
  glyph: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: radius.field },
  cancel: { padding: 6 },
});
