/*
 * Draws the strips a practice page shows when something is in the way: one in danger colours for a
 * failure, one in warning colours for a lost connection. Both pass their text to useReadOut as
 * well as drawing it, and both share the styles at the end. Neither decides when it appears; it is
 * there for as long as the caller renders it.
 */
import { StyleSheet, View } from 'react-native';
import { Button, Icon, Text, WithEnd, useReadOut } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';

type ErrorBarProps = {
  text: string;
  /**
   * Without it no button is drawn, and the right padding goes from 6 back to space.md, so that the
   * text keeps its distance from the edge.
   */
  onRetry?: () => void;
  /**
   * Reaches only the retry button, as its loading state, so it changes nothing when onRetry is
   * missing.
   */
  busy?: boolean;
  /** Its button then says what it is about. */
  isOneOfMany?: boolean;
};

const RETRY = 'Spróbuj ponownie';

export function ErrorBar({ text, onRetry, busy, isOneOfMany }: ErrorBarProps) {
  const { c } = useTheme();
  useReadOut(text, true);
  return (
    <View
      role="alert"
      aria-live="assertive"
      style={[
        styles.bar,
        { backgroundColor: c.dangerBg, borderColor: c.dangerBd, paddingRight: onRetry ? 6 : space.md },
      ]}
    >
      <Icon name="err" size={16} strokeWidth={2} color={c.dangerFg} />
      <WithEnd
        end={
          onRetry && (
            <Button
              label={RETRY}
              accessibilityLabel={isOneOfMany ? `${RETRY}: ${text}` : RETRY}
              size="sm"
              loading={busy}
              onPress={onRetry}
            />
          )
        }
        style={styles.text}
      >
        <Text variant="caption" weight={500} tone="danger">
          {text}
        </Text>
      </WithEnd>
    </View>
  );
}

const OFFLINE = 'Jesteś offline. Odpowiedź wyślesz, gdy wróci internet.';

export function OfflineNote() {
  const { c } = useTheme();
  useReadOut(OFFLINE);
  return (
    <View style={[styles.bar, { backgroundColor: c.moveBg, borderColor: c.warnBd }]}>
      <Icon name="err" size={16} strokeWidth={2} color={c.warnFg} />
      <Text variant="caption" weight={500} tone="warn" style={styles.text}>
        {OFFLINE}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingVertical: space.sm,
    paddingHorizontal: space.md,
    borderWidth: 1,
    borderRadius: radius.panel,
  },
  text: { flex: 1 },
});
