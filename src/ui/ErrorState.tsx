import { StyleSheet, View } from 'react-native';
import { Button } from './Button';
import { Icon } from './Icon';
import { Text } from './Text';
import { radius, space, useTheme } from './theme';

type ErrorStateProps = {
  message?: string;
  onRetry?: () => void;
  /** Sits closer, for use inside a card. */
  compact?: boolean;
};

export function ErrorState({
  message = 'Nie udało się pobrać danych. Sprawdź połączenie i spróbuj ponownie.',
  onRetry,
  compact,
}: ErrorStateProps) {
  const { c } = useTheme();
  return (
    <View
      role="alert"
      aria-live="polite"
      style={[
        styles.panel,
        { padding: compact ? space.md : space.lg, borderColor: c.dangerBd, backgroundColor: c.dangerBg },
      ]}
    >
      <View style={styles.row}>
        <View style={styles.icon}>
          <Icon name="err" size={16} strokeWidth={2} color={c.dangerFg} />
        </View>
        <Text tone="danger" weight={500} style={styles.text}>
          {message}
        </Text>
      </View>
      {onRetry && <Button label="Spróbuj ponownie" size="sm" icon="repeat" onPress={onRetry} />}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: space.sm, borderWidth: 1, borderRadius: radius.panel },
  row: { flexDirection: 'row', gap: space.sm },
  // Level with the first line of text.
  icon: { height: 21, justifyContent: 'center' },
  text: { flex: 1 },
});
