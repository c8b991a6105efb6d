import { StyleSheet, View } from 'react-native';
import { useBackButton } from '../platform/back';
import { useFocusHere } from '../platform/focus';
import { Button, Text } from '../ui';
import { space, useTheme } from '../ui/theme';

type CallNoticeProps = { title: string; text?: string; onClose?: () => void };

/** Fills the window where there can be no call, or not yet. */
export function CallNotice({ title, text, onClose }: CallNoticeProps) {
  const { c } = useTheme();
  // There is no call left that Back could make small.
  useBackButton(() => onClose?.(), onClose !== undefined);
  return (
    <View style={[styles.page, { backgroundColor: c.bg }]}>
      <Text
        id={useFocusHere()}
        variant="title"
        tone={onClose ? 'hi' : 'muted'}
        align="center"
        role={onClose ? 'alert' : 'status'}
      >
        {title}
      </Text>
      {text && (
        <Text tone="muted" align="center">
          {text}
        </Text>
      )}
      {onClose && <Button label="Zamknij" onPress={onClose} style={styles.button} />}
    </View>
  );
}

const styles = StyleSheet.create({
  page: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.md,
    padding: space.xl,
  },
  button: { alignSelf: 'center' },
});
