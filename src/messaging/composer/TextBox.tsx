import type { ComponentRef, Ref } from 'react';
import { StyleSheet, View, type TextInput, type TextStyle } from 'react-native';
import { useStore } from '#/api/store';
import { IconButton, Input } from '#/ui';
import { fontSize, height, useTheme } from '#/ui/theme';
import { loadEmojiData } from '../emoji/dataset';
import type { PanelTurn } from './use-emoji-panel';
import type { Writing } from './writing';

type TextBoxProps = {
  ref: Ref<ComponentRef<typeof TextInput>>;
  writing: Writing;
  panel: PanelTurn;
  onKeyboard: () => void;
};

/** How far the typed text follows the reader's font size. */
const MOST = 1.6;

/** The text of the message, and the key that swaps keyboard and emoji. */
export function TextBox({ ref, writing, panel, onKeyboard }: TextBoxProps) {
  const { c } = useTheme();
  const { text, selection } = useStore(writing);

  const openEmoji = () => {
    // Loads while the panel is being drawn. If that fails, the panel says so.
    loadEmojiData().catch(() => {});
    writing.hideSuggestions();
    panel.open();
  };

  return (
    <View style={[styles.box, { backgroundColor: c.fill, borderColor: c.border }]}>
      <Input
        ref={ref}
        multiline
        value={text}
        selection={selection}
        onChangeText={writing.type}
        onSelectionChange={({ nativeEvent }) => {
          if (!panel.holdsCaret()) writing.moveCaret(nativeEvent.selection.end);
        }}
        onFocus={panel.leave}
        placeholder="Napisz wiadomość…"
        accessibilityLabel="Treść wiadomości"
        maxFontSizeMultiplier={MOST}
        style={styles.text}
      />
      <IconButton
        ghost
        round
        icon={panel.isOpen ? 'keyboard' : 'smile'}
        label={panel.isOpen ? 'Klawiatura' : 'Emoji'}
        onPress={panel.isOpen ? onKeyboard : openEmoji}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'flex-end',
    minHeight: height.iconBtn,
    borderWidth: 1,
    borderRadius: height.iconBtn / 2,
  },
  text: {
    flex: 1,
    maxHeight: 120,
    borderWidth: 0,
    backgroundColor: 'transparent',
    paddingLeft: 16,
    paddingRight: 0,
    paddingVertical: 11,
    fontSize: fontSize.body,
    // Without this, a browser's field doesn't grow with its text.
    ...({ fieldSizing: 'content' } as TextStyle),
  },
});
