import { StyleSheet, View } from 'react-native';
import { Chip, Text } from '#/ui';
import type { RequestTerm } from './choice';
import { outcomeState } from './rules';

/** What would come of the request, before it is sent. */
export function Forecast({ term, isWeekly, body, outcome, count, clashes, isOverLimit }: RequestTerm) {
  if (!term) return null;
  const state = outcomeState(outcome, isWeekly);
  if (!state) {
    if (!isWeekly || body) return null;
    return (
      <Text variant="caption" tone="muted">
        Liczenie cyklu…
      </Text>
    );
  }
  return (
    <View style={styles.chips}>
      <Chip {...state} />
      {count > 0 && <Chip label={`${count} lekcji`} tone="muted" />}
      {clashes > 0 && <Chip label={`Zajęte terminy: ${clashes}`} tone="warn" />}
      {isOverLimit && <Chip label="Ponad limit szkoły" tone="danger" />}
    </View>
  );
}

const styles = StyleSheet.create({ chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 } });
