import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Card, Text, WithEnd } from '#/ui';
import { space } from '#/ui/theme';

type Props = {
  title: string;
  /** Stands at the right end of the heading. */
  action?: ReactNode;
  children?: ReactNode;
};

/** One thing to do on the home. Its rows reach from edge to edge and have padding of their own. */
export function HomeCard({ title, action, children }: Props) {
  return (
    <Card kind="panel" padded={false}>
      <WithEnd end={action} style={styles.heading}>
        <Text variant="label" upper tone="muted2" role="heading" aria-level={2}>
          {title}
        </Text>
      </WithEnd>
      {children}
    </Card>
  );
}

const styles = StyleSheet.create({
  heading: { minHeight: 48, paddingVertical: 6, paddingLeft: space.md, paddingRight: space.xs },
});
