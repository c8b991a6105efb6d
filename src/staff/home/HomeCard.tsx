import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Card, Text } from '../../ui';
import { space } from '../../ui/theme';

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
      <View style={styles.heading}>
        <Text variant="label" upper tone="muted2" role="heading" aria-level={2} style={styles.title}>
          {title}
        </Text>
        {action && <View>{action}</View>}
      </View>
      {children}
    </Card>
  );
}

const styles = StyleSheet.create({
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    minHeight: 48,
    paddingLeft: space.md,
    paddingRight: space.xs,
  },
  title: { flex: 1 },
});
