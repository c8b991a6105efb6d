import type { ColorKey } from '#/ui/theme';
import type { PanelTone } from '../questions/rules';

type Look = { bg: ColorKey; border: ColorKey; text: ColorKey; disc: ColorKey; mark: ColorKey };

export const LOOKS: Record<PanelTone, Look> = {
  ok: { bg: 'okBg', border: 'okBd', text: 'okFg', disc: 'okBd', mark: 'okFg' },
  bad: { bg: 'dangerBg', border: 'dangerBd', text: 'dangerFg', disc: 'dangerBd', mark: 'dangerFg' },
  neutral: { bg: 'surface', border: 'border2', text: 'text', disc: 'fill', mark: 'text2' },
};
