import { useEffect, useEffectEvent } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { announce } from '#/platform/reading/announce';
import { Icon } from '../icons/Icon';
import { useInView } from '../in-view';
import { Text } from '../text/Text';
import { radius, space, useTheme } from '../theme';

type Props = { children?: string | null };

/**
 * Has each new text read out, unless another screen shows. A browser reads by itself what stands under `role="alert"`,
 * Android doesn't.
 */
export function useReadOut(text: string | null | undefined, isAlert = false) {
  const isInView = useInView();
  const tell = useEffectEvent((told: string) => {
    if (isInView() && !(isAlert && Platform.OS === 'web')) announce(told);
  });
  useEffect(() => {
    if (text) tell(text);
  }, [text]);
}

/**
 * What is wrong with one field, under it. With `live` it is read out: it came by itself, or after a press elsewhere.
 */
export function ErrorText({ live = false, children }: Props & { live?: boolean }) {
  useReadOut(live ? children : null);
  if (!children) return null;
  return (
    <Text variant="caption" tone="danger">
      {children}
    </Text>
  );
}

/** What is wrong with a whole form. Each new text is read out at once. */
export function FormError({ children }: Props) {
  const { c } = useTheme();
  useReadOut(children, true);
  if (!children) return null;
  return (
    <View
      role="alert"
      aria-live="assertive"
      style={[styles.panel, { backgroundColor: c.dangerBg, borderColor: c.dangerBd }]}
    >
      <View style={styles.icon}>
        <Icon name="err" size={16} strokeWidth={2} color={c.dangerFg} />
      </View>
      <Text variant="caption" tone="danger" weight={500} style={styles.text}>
        {children}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    flexDirection: 'row',
    gap: space.sm,
    padding: space.md,
    borderWidth: 1,
    borderRadius: radius.panel,
  },
  // Level with the first line of text.
  icon: { height: 18, justifyContent: 'center' },
  text: { flex: 1 },
});
