import { Activity, useEffect, useState } from 'react';
import { loadEmojiData } from '#/messaging/emoji/dataset';
import { EmojiPanel } from '#/messaging/emoji/panel/EmojiPanel';
import { KeyboardFoot } from '#/platform/window/keyboard';
import { useWindowInsets } from '#/ui';
import { useWindowClass } from '#/ui/theme';
import type { Writing } from '../writing';
import { emojiPanelHeight } from './panel-height';
import type { PanelTurn } from './use-emoji-panel';

type EmojiFootProps = { compact: boolean; panel: PanelTurn; writing: Writing };

/** Below the text: the keyboard, or the emoji panel in its place. */
export function EmojiFoot({
  compact,
  panel: { isOpen, isSearching, keyboardHeight, search },
  writing,
}: EmojiFootProps) {
  const window = useWindowClass();
  const insets = useWindowInsets();
  const { isReady, turn } = usePanelAhead(isOpen);
  const bottomInset = compact ? 0 : insets.bottom;
  const heightWhen = (searching: boolean) =>
    emojiPanelHeight({ keyboardHeight, windowHeight: window.height, compact, searching });
  // On a phone the tabs keep clear of the system's own bar.
  const closedHeight = window.rail ? bottomInset : 0;

  return (
    // While the keyboard comes up for the search, the panel's place is kept.
    <KeyboardFoot height={isOpen ? heightWhen(isSearching && !keyboardHeight) : closedHeight} raised={isSearching}>
      {(isOpen || isReady) && (
        <Activity mode={isOpen ? 'visible' : 'hidden'}>
          <EmojiPanel
            key={turn}
            height={heightWhen(isSearching)}
            bottomInset={bottomInset}
            onPick={writing.pick}
            onBackspace={writing.backspace}
            onSearchingChange={search}
          />
        </Activity>
      )}
    </KeyboardFoot>
  );
}

/** By then the conversation has been drawn. */
const ONCE_QUIET_MS = 1000;

/**
 * A slow phone would take half a second to open the panel. So its emoji are fetched and it is drawn unseen, bit by bit,
 * while nobody asks for anything else. Each turn begins with a new one.
 */
function usePanelAhead(isOpen: boolean) {
  const [isReady, setReady] = useState(false);
  const [{ wasOpen, turn }, setTurn] = useState({ wasOpen: isOpen, turn: 0 });
  if (wasOpen !== isOpen) setTurn({ wasOpen: isOpen, turn: isOpen ? turn : turn + 1 });

  useEffect(() => {
    const timer = setTimeout(() => {
      // The panel itself asks again for what did not come, and says so.
      loadEmojiData().then(
        () => setReady(true),
        () => {},
      );
    }, ONCE_QUIET_MS);
    return () => clearTimeout(timer);
  }, []);
  return { isReady, turn };
}
