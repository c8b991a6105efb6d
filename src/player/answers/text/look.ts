import type { TextStyle } from 'react-native';
import type { AnswerVerdict } from '#/learning/sessions/types';
import type { Palette } from '#/ui/theme';

/** A typed answer has no right element to mark, so the field itself takes the colours of the verdict. */
export function fieldColors(c: Palette, verdict: AnswerVerdict | null, text: string): TextStyle {
  switch (verdict) {
    case 'CORRECT':
      return { borderColor: c.okBd, backgroundColor: c.okBg, color: c.okFg };
    case 'NEAR':
      return { borderColor: c.warnBd, backgroundColor: c.moveBg, color: c.warnFg };
    case 'WRONG':
      return { borderColor: c.dangerBd, backgroundColor: c.dangerBg, color: c.dangerFg };
    case 'KNOWN':
    case 'UNKNOWN':
    case 'RECORDED':
    case null:
    default:
      return { borderColor: verdict || text ? c.lesBd : c.border2, backgroundColor: c.surface, color: c.text };
  }
}
