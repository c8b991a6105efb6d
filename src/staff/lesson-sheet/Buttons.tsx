// The buttons of the sheet. What each does stands in sheet.ts, when it shows in rules.ts.

import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/ui';
import { space, useWindowClass, useTheme } from '#/ui/theme';
import type { FooterAction, MoreAction } from './rules';
import type { LessonSheetState } from './sheet';

const FOOTER_LOOKS: Record<FooterAction, ComponentProps<typeof Button>> = {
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

/** What a lesson's state asks for first. */
export function Footer({ sheet }: { sheet: LessonSheetState }) {
  const { cls } = useWindowClass();
  const isCrowded = sheet.footer.length > 2;
  // On a phone, the long words for taking something back leave no room for the icons of all three.
  const isPlain = isCrowded && cls === 'compact' && sheet.footer.some((one) => one === 'undoMark' || one === 'restore');
  return sheet.footer.map((action) => (
    <Button
      key={action}
      {...FOOTER_LOOKS[action]}
      {...sheet.button(action)}
      {...(isPlain && { icon: undefined })}
      style={isCrowded && styles.close}
    />
  ));
}

const MORE_LOOKS: Record<MoreAction, ComponentProps<typeof Button>> = {
  done: { label: 'Oznacz jako zaliczoną', icon: 'check' },
  absent: { label: 'Oznacz nieobecność', icon: 'x' },
  attendance: { label: 'Obecność', icon: 'check' },
  ask: { label: 'Poproś ucznia o wybór terminu', icon: 'user' },
  planNext: { label: 'Zaplanuj kolejną lekcję za tydzień', icon: 'plus' },
  cancelling: { label: 'Odwołaj lekcję…', variant: 'danger', icon: 'x' },
  remove: { label: 'Usuń lekcję na stałe', variant: 'ghost', icon: 'trash' },
};

/** What can be done with the lesson besides. */
export function MoreView({ sheet }: { sheet: LessonSheetState }) {
  const { c } = useTheme();
  const { usual, final } = sheet.more;
  const button = (action: MoreAction) => (
    <Button key={action} block {...MORE_LOOKS[action]} {...sheet.button(action)} />
  );
  return (
    <>
      {usual.map(button)}
      {usual.length > 0 && final.length > 0 && <View style={{ height: 1, backgroundColor: c.line }} />}
      {final.map(button)}
    </>
  );
}

// Three of them stand side by side on a small phone too.
const styles = StyleSheet.create({ close: { flexGrow: 1, paddingHorizontal: space.sm } });
