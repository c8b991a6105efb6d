import type { ReactNode } from 'react';
import { Card, Text } from '#/ui';
import { space } from '#/ui/theme';

export const FormCard = ({ title, children }: { title: string; children: ReactNode }) => (
  <Card style={{ gap: space.md }}>
    <Text variant="label" tone="muted" upper>
      {title}
    </Text>
    {children}
  </Card>
);
