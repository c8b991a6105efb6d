import { StyleSheet, View } from 'react-native';
import { Button, Docked, FormError, Text } from '#/ui';
import { height, space } from '#/ui/theme';
import type { useMarking } from './marking';

/** What can be done with the selected lessons, and how the last mark went. */
export function MarkingActions({ marking }: { marking: ReturnType<typeof useMarking> }) {
  const { selected, markAs, clear, offer, takeBack, busy, error } = marking;
  const isBusy = busy !== null;
  // A mark that succeeded only in part can be taken back too. Then one line says both.
  const isHalf = offer !== null && offer.text === error;
  const actions = (
    <View style={styles.actions}>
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
          <Text weight={500} tone={isHalf ? 'danger' : 'text'} style={styles.text}>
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
  // What can be pressed now stays in view. A failure alone would be in the way there.
  if (selected.size > 0 || offer) return <Docked>{actions}</Docked>;
  return error && <View style={styles.inCard}>{actions}</View>;
}

const styles = StyleSheet.create({
  actions: { width: '100%', maxWidth: 760, alignSelf: 'center', gap: space.md },
  inCard: { padding: space.md },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.sm },
  // Short texts, so that all three fit side by side on a phone, but as high as a thumb needs.
  button: { minHeight: height.field },
  wide: { flexGrow: 1, maxWidth: 320 },
  text: { flex: 1 },
});
