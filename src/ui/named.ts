/** The name that a screen reader reads for a part of the kit. */
export type Named = {
  /**
   * Use it when the part shows no name of its own, for example a `Segmented`, or when a screen has the same word on
   * several buttons: "Odrzuć" is then called "Odrzuć: Ola Nowak".
   */
  accessibilityLabel?: string;
  /** The kit's parts don't pass it on: it would compile, and nothing would be read. */
  'aria-label'?: never;
};
