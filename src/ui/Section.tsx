import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Card } from './Card';
import { Text } from './Text';
import { space } from './theme';

type SectionProps = {
  title: string;
  /** Without a panel around the body. */
  bare?: boolean;
  /** Without a margin above. */
  first?: boolean;
  /** Stands at the right end of the heading. */
  action?: ReactNode;
  children?: ReactNode;
};

export function Section({ title, bare, first, action, children }: SectionProps) {
  return (
    <View style={{ gap: space.sm, marginTop: first ? 0 : space.xl }}>
      <View style={[styles.heading, action != null && { minHeight: 36 }]}>
        <Text variant="label" upper tone="muted2" role="heading" aria-level={2} style={styles.title}>
          {title}
        </Text>
        {action}
      </View>
      {bare ? children : <Card kind="panel">{children}</Card>}
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  title: { flex: 1 },
});
