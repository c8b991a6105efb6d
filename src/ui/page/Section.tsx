import type { ReactNode } from 'react';
import { View } from 'react-native';
import { space } from '../theme';
import { Card } from './Card';
import { SectionTitle } from './SectionTitle';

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
