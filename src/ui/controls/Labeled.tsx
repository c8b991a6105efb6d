import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Text } from '../text/Text';

/** A caption above a field and help below it. The field still needs a name of its own for screen readers. */
export function Labeled({ label, hint, children }: { label: string; hint?: string; children?: ReactNode }) {
  return (
    <View style={{ gap: 6 }}>
      <Text variant="label" upper tone="muted2">
        {label}
      </Text>
      {children}
      {hint && (
        <Text variant="caption" tone="muted3">
          {hint}
        </Text>
      )}
    </View>
  );
}
