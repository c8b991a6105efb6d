import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { Button } from '#/ui';
import { useTheme } from '#/ui/theme';
import type { MoreAction } from '../rules';
import type { LessonSheetState } from '../sheet';

const LOOKS: Record<MoreAction, ComponentProps<typeof Button>> = {
  done: { label: 'Oznacz jako zaliczoną', icon: 'check' },
  absent: { label: 'Oznacz nieobecność', icon: 'x' },
  attendance: { label: 'Obecność', icon: 'check' },
  ask: { label: 'Poproś ucznia o wybór terminu', icon: 'user' },
  planNext: { label: 'Zaplanuj kolejną lekcję za tydzień', icon: 'plus' },
  cancelling: { label: 'Odwołaj lekcję…', variant: 'danger', icon: 'x' },
  remove: { label: 'Usuń lekcję na stałe', variant: 'ghost', icon: 'trash' },
};

export function MoreView({ sheet }: { sheet: LessonSheetState }) {
  const { c } = useTheme();
  const { usual, final } = sheet.more;
  const button = (action: MoreAction) => <Button key={action} block {...LOOKS[action]} {...sheet.button(action)} />;
  return (
    <>
      {usual.map(button)}
      {usual.length > 0 && final.length > 0 && <View style={{ height: 1, backgroundColor: c.line }} />}
      {final.map(button)}
    </>
  );
}
