import type { ReactNode } from 'react';
import { View } from 'react-native';
import { radius, space, useTheme } from '#/ui/theme';

export function Panel({ children }: { children: ReactNode }) {
  const { c } = useTheme();
  return (
    <View style={{ gap: space.xs, padding: space.md, borderRadius: radius.panel, backgroundColor: c.fill }}>
      {children}
    </View>
  );
}
