import type { ColorKey } from '#/ui/theme';
import type { FeedbackTone } from '../copy/answers';

export const LOOKS: Record<FeedbackTone, { bg: ColorKey; border: ColorKey; fg: ColorKey }> = {
  good: { bg: 'okBg', border: 'okBd', fg: 'okFg' },
  near: { bg: 'moveBg', border: 'warnBd', fg: 'warnFg' },
  bad: { bg: 'dangerBg', border: 'dangerBd', fg: 'dangerFg' },
  neutral: { bg: 'surface', border: 'border', fg: 'text' },
};
