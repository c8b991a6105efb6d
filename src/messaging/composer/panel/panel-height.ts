/** In dp. */
const EMOJI_PANEL = {
  min: 260,
  max: 420,
  /** Of the window, while no keyboard was seen. */
  fallbackRatio: 0.4,
  /** What is lower is only a keyboard's toolbar. */
  minKeyboard: 150,
  compact: 240,
  searching: 150,
};

type Place = { keyboardHeight?: number; windowHeight: number; compact: boolean; searching: boolean };

/** As high as the keyboard, in whose place it stands. */
export function emojiPanelHeight({ keyboardHeight = 0, windowHeight, compact, searching }: Place): number {
  const { min, max, fallbackRatio, minKeyboard } = EMOJI_PANEL;
  if (searching) return EMOJI_PANEL.searching;
  const wanted = keyboardHeight >= minKeyboard ? keyboardHeight : windowHeight * fallbackRatio;
  const height = Math.round(Math.min(max, Math.max(min, wanted)));
  return compact ? Math.min(height, EMOJI_PANEL.compact) : height;
}
