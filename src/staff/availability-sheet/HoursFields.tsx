import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { DAY_MINUTES, type MinuteRange } from '#/scheduling/availability/duty-hours';
import { Text, TimeField } from '#/ui';
import { space } from '#/ui/theme';
import { withEnd, withStart } from './rules';

type Props = { hours: MinuteRange; onChange: (hours: MinuteRange) => void; children?: ReactNode };

/** From one time of day to another, and what stands at the end of that row. */
export function HoursFields({ hours, onChange, children }: Props) {
  return (
    <View style={styles.row}>
      <TimeField
        minutes={hours.from}
        onChange={(picked) => onChange(withStart(hours, picked))}
        accessibilityLabel="Od"
      />
      <Text tone="muted">–</Text>
      <TimeField
        minutes={hours.to}
        max={DAY_MINUTES}
        onChange={(picked) => onChange(withEnd(hours, picked))}
        accessibilityLabel="Do"
      />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: space.sm } });
