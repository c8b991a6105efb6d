/** What AI says of a hand-in, before a teacher does. */
export type AiSuggestion = {
  status: 'PENDING' | 'READY' | 'FAILED' | 'SKIPPED';
  /** "NO_CREDITS" when the school could not pay for it. */
  reason?: string | null;
  aiLabel?: string | null;
  points?: number | null;
  maxPoints: number;
  checks: { met: boolean; criterion: string; note?: string | null }[];
  comment?: string | null;
  /** The place in the hand-in that it is about. */
  pointer?: { text: string; page?: number | null } | null;
};

/** What a suggestion would cost. One that isn't priced is free. */
export type AiEstimate = {
  priced: boolean;
  credits: number;
  breakdown: { textUnits: number; images: number; pdfPages: number; otherFiles: number };
};
