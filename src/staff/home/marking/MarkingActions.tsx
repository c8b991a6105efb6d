import { StyleSheet, View } from 'react-native';
import { Button, FormError, Text } from '../../../ui';
import { height, space, useTheme } from '../../../ui/theme';
import type { useMarking } from './marking';

/** What can be done with the selected lessons, and how the last mark went. */
export function MarkingActions({ marking }: { marking: ReturnType<typeof useMarking> }) {
  const { c } = useTheme();
  const { selected, markAs, clear, offer, takeBack, busy, error } = marking;
  const isBusy = busy !== null;
  // A mark that went only half well can be taken back too: then one line says both.
  const isHalf = offer !== null && offer.text === error;
  if (selected.size === 0 && !offer && !error) return null;
  return (
    <View style={[styles.actions, { borderTopColor: c.line }]}>
      {selected.size > 0 && (
        <View style={styles.row}>
          <Button
            label={`Zaliczone (${selected.size})`}
            variant="primary"
            size="sm"
            style={[styles.button, styles.wide]}
            loading={busy === 'COMPLETED'}
            disabled={isBusy}
            onPress={() => void markAs('COMPLETED')}
          />
          <Button
            label="Nieobecność"
            size="sm"
            style={styles.button}
            loading={busy === 'NO_SHOW'}
            disabled={isBusy}
            onPress={() => void markAs('NO_SHOW')}
          />
          <Button label="Wyczyść" variant="ghost" size="sm" style={styles.button} disabled={isBusy} onPress={clear} />
        </View>
      )}
      {offer && (
        <View style={styles.row}>
          <Text weight={500} tone={isHalf ? 'danger' : 'text'} role={isHalf ? 'alert' : 'status'} style={styles.text}>
            {offer.text}
          </Text>
          <Button
            label="Cofnij"
            size="sm"
            loading={busy === 'undo'}
            disabled={isBusy}
            onPress={() => void takeBack(offer)}
          />
        </View>
      )}
      {!isHalf && <FormError>{error}</FormError>}
    </View>
  );
}

const styles = StyleSheet.create({
  actions: { gap: space.md, padding: space.md, borderTopWidth: 1 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.sm },
  // Short texts, so that all three fit side by side on a phone, but as high as a thumb needs.
  button: { minHeight: height.field },
  wide: { flexGrow: 1 },
  text: { flex: 1 },
});
