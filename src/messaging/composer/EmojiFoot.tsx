import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { KeyboardFoot } from '#/platform/window/keyboard';
import { useWindowInsets } from '#/ui';
import { useWindowClass } from '#/ui/theme';
import { EmojiPanel } from '../emoji/panel/EmojiPanel';
import { emojiPanelHeight, type PanelTurn } from './use-emoji-panel';
import type { Writing } from './writing';

type EmojiFootProps = { compact: boolean; panel: PanelTurn; writing: Writing };

/** Below the text: the keyboard, or the emoji panel in its place. */
export function EmojiFoot({
  compact,
  panel: { isOpen, isSearching, keyboardHeight, search },
  writing,
}: EmojiFootProps) {
  const window = useWindowClass();
  const insets = useWindowInsets();
  const bottomInset = compact ? 0 : insets.bottom;
  const heightWhen = (searching: boolean) =>
    emojiPanelHeight({ keyboardHeight, windowHeight: window.height, compact, searching });
  // Above the tabs, which keep clear of the system's own bar, the nearest inset is 0.
  const nearest = useSafeAreaInsets();
  const closedHeight = compact ? 0 : nearest.bottom;

  return (
    // While the keyboard comes up for the search, the panel's place is kept.
    <KeyboardFoot height={isOpen ? heightWhen(isSearching && !keyboardHeight) : closedHeight} raised={isSearching}>
      {isOpen && (
        <EmojiPanel
          height={heightWhen(isSearching)}
          bottomInset={bottomInset}
          onPick={writing.pick}
          onBackspace={writing.backspace}
          onSearchingChange={search}
        />
      )}
    </KeyboardFoot>
  );
}
