import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Text } from '#/ui';
import { space } from '#/ui/theme';

/** One set of states under its name: side by side, or one below the other with `stack`. */
export default function Part({ name, stack, children }: { name: string; stack?: boolean; children?: ReactNode }) {
  return (
    <View style={{ gap: space.sm }}>
      <Text variant="caption" tone="muted2">
        {name}
      </Text>
      <View style={stack ? { gap: space.md } : styles.row}>{children}</View>
    </View>
  );
}

const styles = { row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.md } } as const;
