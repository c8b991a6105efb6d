import { memo, type ReactNode } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { GestureDetector, type PanGesture } from 'react-native-gesture-handler';
import { Pressable } from '../controls/Pressable';
import { Icon } from '../icons/Icon';
import { Scroller } from '../page/reveal';
import { useModalInsets } from '../page/SafeAreaView';
import { Text } from '../text/Text';
import { radius, space, useTheme } from '../theme';
import type { SheetPlace } from './sheet-motion';

/** Has Android read out a new title. In a browser the focus goes to it, and the reader with it. */
const LIVE = Platform.OS === 'web' ? undefined : 'polite';

export type SheetContent = {
  title?: string;
  subtitle?: string;
  /** Stands before the close button. */
  headerRight?: ReactNode;
  /** Actions below the body that stay in view while it scrolls. */
  footer?: ReactNode;
  /** Stands above the footer's actions. */
  notice?: ReactNode;
  /** The body does not scroll: it holds something that does. */
  fixed?: boolean;
  /** Part of it comes in late. It stands at its full height from the start, so that nothing moves. */
  full?: boolean;
  children?: ReactNode;
};

type Props = SheetContent & {
  open: boolean;
  place: SheetPlace;
  drag: PanGesture;
  onRequestClose: () => void;
};

/** What a sheet holds, from top to bottom. */
function Frame({
  title,
  subtitle,
  headerRight,
  footer,
  notice,
  fixed,
  full,
  children,
  place,
  drag,
  onRequestClose,
}: Props) {
  const { c } = useTheme();
  const insets = useModalInsets();
  const fill = place === 'panel' || full ? styles.fill : styles.shrink;
  const bottom = place === 'dialog' ? 0 : insets.bottom;
  const named = Boolean(title || headerRight);

  return (
    <>
      <GestureDetector gesture={drag}>
        <View style={{ paddingTop: place === 'panel' ? insets.top : 0, paddingBottom: named ? 0 : space.md }}>
          {place === 'bottom' && <View style={[styles.handle, { backgroundColor: c.border2 }]} />}
          {named && (
            <View style={styles.header}>
              <View style={styles.titles}>
                {title && (
                  <Text variant="section" tone="hi" role="heading" aria-live={LIVE} numberOfLines={3}>
                    {title}
                  </Text>
                )}
                {subtitle && (
                  <Text variant="caption" tone="muted" numberOfLines={2}>
                    {subtitle}
                  </Text>
                )}
              </View>
              {headerRight}
              <Pressable
                role="button"
                aria-label="Zamknij"
                onPress={onRequestClose}
                hitSlop={4}
                style={[styles.close, { backgroundColor: c.fill }]}
              >
                <Icon name="x" size={18} strokeWidth={2} color={c.text2} />
              </Pressable>
            </View>
          )}
        </View>
      </GestureDetector>
      {fixed ? (
        <View style={[fill, styles.fixed]}>{children}</View>
      ) : (
        <Scroller style={fill} contentContainerStyle={styles.scrolled} keyboardShouldPersistTaps="handled">
          {children}
        </Scroller>
      )}
      {footer ? (
        <View style={[styles.footer, { borderTopColor: c.line, paddingBottom: space.md + bottom }]}>
          {notice}
          <View style={styles.actions}>{footer}</View>
        </View>
      ) : (
        <View style={{ height: bottom }} />
      )}
    </>
  );
}

// Callers clear what a sheet shows in the moment they close it. It leaves the window as it was.
export const SheetFrame = memo(Frame, (_before, now) => !now.open);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  shrink: { flexGrow: 0, flexShrink: 1 },
  handle: { alignSelf: 'center', width: 36, height: 4, marginTop: space.sm, borderRadius: 2 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    paddingTop: space.md,
    paddingBottom: space.sm,
    paddingHorizontal: space.lg,
  },
  titles: { flex: 1, gap: 2 },
  close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: radius.panel },
  fixed: { paddingHorizontal: space.lg, paddingTop: space.xs },
  // The room at the top is for the focus ring of the first field.
  scrolled: { gap: space.md, paddingHorizontal: space.lg, paddingTop: space.xs, paddingBottom: space.lg },
  footer: { gap: space.sm, borderTopWidth: 1, paddingTop: space.md, paddingHorizontal: space.lg },
  actions: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: space.sm },
});
