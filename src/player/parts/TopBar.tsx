import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CONTENT_MAX, Icon, Pressable } from '#/ui';
import { space, useTheme } from '#/ui/theme';

type TopBarProps = {
  onClose: () => void;
  closeLabel: string;
  /** How far it is, and what is counted beside that. */
  children?: ReactNode;
};

/** The strip over a session: the way out, and what is left to do. */
export function TopBar({ onClose, closeLabel, children }: TopBarProps) {
  const { c } = useTheme();
  return (
    <View style={styles.bar}>
      <Pressable
        role="button"
        aria-label={closeLabel}
        onPress={onClose}
        hitSlop={4}
        style={({ pressed }) => [styles.close, pressed && { backgroundColor: c.hover }]}
      >
        <Icon name="x" size={24} color={c.muted} />
      </Pressable>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: space.sm,
    width: '100%',
    maxWidth: CONTENT_MAX + 32,
    paddingVertical: space.sm,
    paddingRight: space.lg,
    paddingLeft: space.xs,
  },
  close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
});
