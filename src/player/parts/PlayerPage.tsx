import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CONTENT_MAX, Icon, Pressable, SafeAreaView } from '#/ui';
import { space, useTheme } from '#/ui/theme';

const SIDES = ['top', 'right', 'left'] as const;

type PlayerPageProps = {
  onClose: () => void;
  closeLabel: string;
  /** In the strip at the top, beside the way out: how far it is, and what is counted. */
  bar: ReactNode;
  children: ReactNode;
};

/** The whole window, for a session or a lesson and its result. */
export function PlayerPage({ onClose, closeLabel, bar, children }: PlayerPageProps) {
  const { c } = useTheme();
  return (
    <SafeAreaView edges={SIDES} style={{ flex: 1, backgroundColor: c.bg }}>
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
        {bar}
      </View>
      {children}
    </SafeAreaView>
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
