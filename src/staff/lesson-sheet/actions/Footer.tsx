import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '#/ui';
import { space, useWindowClass } from '#/ui/theme';
import type { FooterAction } from '../rules';
import type { LessonSheetState } from '../sheet';

const LOOKS: Record<FooterAction, ComponentProps<typeof Button>> = {
  reject: { label: 'Odrzuć', variant: 'ghost' },
  accept: { label: 'Potwierdź', variant: 'primary' },
  back: { label: 'Wróć', variant: 'ghost', icon: 'arrowLeft' },
  keep: { label: 'Nie odwołuj', variant: 'ghost' },
  cancel: { label: 'Odwołaj', variant: 'danger' },
  more: { label: 'Więcej', icon: 'more' },
  attendance: { label: 'Obecność', variant: 'primary', icon: 'check' },
  absent: { label: 'Nieobecność' },
  done: { label: 'Zaliczona', variant: 'primary' },
  move: { label: 'Przełóż', icon: 'swap' },
  message: { label: 'Napisz', icon: 'message' },
  undoMark: { label: 'Cofnij oznaczenie', icon: 'arrowLeft' },
  restore: { label: 'Przywróć lekcję', icon: 'check' },
};

export function Footer({ sheet }: { sheet: LessonSheetState }) {
  const { cls } = useWindowClass();
  const isCrowded = sheet.footer.length > 2;
  // On a phone, the long words for taking something back leave no room for the icons of all three.
  const isPlain = isCrowded && cls === 'compact' && sheet.footer.some((one) => one === 'undoMark' || one === 'restore');
  return sheet.footer.map((action) => (
    <Button
      key={action}
      {...LOOKS[action]}
      {...sheet.button(action)}
      {...(isPlain && { icon: undefined })}
      style={isCrowded && styles.close}
    />
  ));
}

// Three of them stand side by side on a small phone too.
const styles = StyleSheet.create({ close: { flexGrow: 1, paddingHorizontal: space.sm } });
