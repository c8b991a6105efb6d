/** For a part that can be called something else than what it shows. */
export type Named = {
  /** Where one screen has several buttons with the same word: the word, and what it is about. */
  accessibilityLabel?: string;
  /** Would compile, and name nothing. */
  'aria-label'?: never;
};
