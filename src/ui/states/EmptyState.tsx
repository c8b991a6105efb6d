import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Text } from '../text/Text';
import { space } from '../theme';

type EmptyStateProps = { title: string; text?: string; action?: ReactNode };

export function EmptyState({ title, text, action }: EmptyStateProps) {
  return (
    <View style={{ alignItems: 'center', gap: 6, padding: space.xl }}>
      <Text variant="row" tone="text2" align="center">
        {title}
      </Text>
      {text && (
        <Text variant="caption" tone="muted" align="center">
          {text}
        </Text>
      )}
      {action && <View style={{ alignItems: 'center', marginTop: space.sm }}>{action}</View>}
    </View>
  );
}
