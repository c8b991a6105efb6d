import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '../text/Text';
import { WithEnd } from '../text/WithEnd';
import { space, useTheme } from '../theme';
import { Card } from './Card';

type SectionProps = {
  title: string;
  /** How many things in it wait for the reader. */
  count?: number;
  /** Without a panel around the body. */
  bare?: boolean;
  /** The body is a list of rows. */
  rows?: boolean;
  /** Without a margin above. */
  first?: boolean;
  /** Stands at the right end of the heading. */
  action?: ReactNode;
  children?: ReactNode;
};

export function Section({ title, count, bare, rows, first, action, children }: SectionProps) {
  return (
    <View style={{ gap: space.sm, marginTop: first ? 0 : space.xl }}>
      <SectionTitle title={title} count={count} right={action} />
      {bare ? children : <Card kind={rows ? 'rows' : 'panel'}>{children}</Card>}
    </View>
  );
}

type SectionTitleProps = {
  title: string;
  /** How many things in the section wait for the reader; for none there is no number. */
  count?: number;
  /** Stands at the right end. */
  right?: ReactNode;
};

export function SectionTitle({ title, count = 0, right }: SectionTitleProps) {
  const { c } = useTheme();
  return (
    <WithEnd end={right && <View style={styles.end}>{right}</View>} style={right != null && styles.high}>
      {/* One stop on Android, where only that makes it a heading. */}
      <View accessible role="heading" aria-level={2} style={styles.heading}>
        <Text variant="label" upper tone="muted2" style={styles.title}>
          {title}
        </Text>
        {count > 0 && (
          <View style={[styles.count, { backgroundColor: c.fill }]}>
            <Text variant="label" tone="text2">
              {count}
            </Text>
          </View>
        )}
      </View>
    </WithEnd>
  );
}

const styles = StyleSheet.create({
  // As high as a small button, so that titles with and without one stand equally far from their sections.
  high: { minHeight: 36 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  title: { flexShrink: 1 },
  // Two buttons go below the title together.
  end: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.sm },
  count: {
    minWidth: 22,
    minHeight: 22,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 11,
  },
});
