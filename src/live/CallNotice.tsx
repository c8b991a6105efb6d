import { StyleSheet, View } from 'react-native';
import { useFocusHere } from '#/platform/focus/focus';
import { useBackButton } from '#/platform/window/back';
import { Button, ErrorState, Text, useReadOut } from '#/ui';
import { sentences } from '#/ui/text/sentences';
import { space, useTheme } from '#/ui/theme';

type CallNoticeProps = {
  title: string;
  /** The title itself says what went wrong. */
  isError?: boolean;
  /** Why there is no call. Without `onRetry` it retries by itself. */
  failure?: { message: string; onRetry?: () => unknown };
  /** The call is being connected, and closing this cancels it. */
  isWaiting?: boolean;
  onClose: () => void;
};

/** Fills the window while there is no call, or if there can't be one. */
export function CallNotice({ title, isError = false, failure, isWaiting = false, onClose }: CallNoticeProps) {
  const { c } = useTheme();
  const tone = isError ? 'danger' : 'hi';
  useBackButton(onClose);
  useReadOut(isWaiting ? null : sentences(title, failure?.message), true);
  return (
    <View style={[styles.page, { backgroundColor: c.bg }]}>
      <Text
        id={useFocusHere()}
        variant="title"
        tone={isWaiting ? 'muted' : tone}
        align="center"
        role={isWaiting ? 'status' : 'alert'}
      >
        {title}
      </Text>
      {failure && (
        <View style={styles.failure}>
          <ErrorState message={failure.message} onRetry={failure.onRetry} />
        </View>
      )}
      <Button label={isWaiting ? 'Anuluj' : 'Zamknij'} onPress={onClose} style={styles.button} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.lg,
    padding: space.xl,
  },
  failure: { width: '100%', maxWidth: 420 },
  button: { alignSelf: 'center' },
});
