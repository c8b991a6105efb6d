import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '../text/Text';
import { WithEnd } from '../text/WithEnd';
import { space, useTheme } from '../theme';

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
      <View role="heading" aria-level={2} style={styles.heading}>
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
