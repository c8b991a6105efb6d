import { createContext, use, useLayoutEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { KeyboardSpace } from '#/platform/window/keyboard';
import { FormContext } from '../form';
import { IconButton } from '../icons/IconButton';
import { Refresh } from '../lists/Refresh';
import { Text } from '../text/Text';
import { space, useTheme, useWindowClass } from '../theme';
import { Scroller } from './reveal';

type HeaderProps = {
  title?: string;
  /** An empty one keeps its line. */
  subtitle?: string;
  /** Stands at the right end of the header. */
  action?: ReactNode;
  onBack?: () => void;
};

type ScreenProps = HeaderProps & {
  /**
   * "fixed" is for screens that hold a list of their own: nothing scrolls, refreshes or makes room for the keyboard.
   */
  layout?: 'scroll' | 'fixed';
  /** Makes the page one that can be pulled down; the indicator shows until the promise settles. */
  onRefresh?: () => unknown;
  /** Shows the indicator also while the caller refreshes by itself. */
  refreshing?: boolean;
  maxWidth?: number;
  /** Whether the page makes room for the soft keyboard. */
  keyboard?: boolean;
  children?: ReactNode;
};

export function Screen({
  title,
  subtitle,
  action,
  onBack,
  layout = 'scroll',
  onRefresh,
  refreshing,
  maxWidth = 1100,
  keyboard = true,
  children,
}: ScreenProps) {
  const { c } = useTheme();
  const { gutter } = useWindowClass();
  const insets = useSafeAreaInsets();
  const [docked, dock] = useState<ReactNode>(null);

  const frame = {
    flex: 1,
    backgroundColor: c.bg,
    paddingTop: insets.top,
    paddingRight: insets.right,
    paddingLeft: insets.left,
  };
  const column = { width: '100%', maxWidth, alignSelf: 'center', paddingHorizontal: gutter } as const;
  const header = (title || subtitle || onBack) && (
    <Header title={title} subtitle={subtitle} action={action} onBack={onBack} />
  );

  if (layout === 'fixed') {
    return (
      <View style={[frame, { paddingBottom: insets.bottom }]}>
        <View style={[column, styles.fixed]}>
          {header}
          {children}
        </View>
      </View>
    );
  }
  return (
    <View style={frame}>
      <KeyboardSpace enabled={keyboard} under={docked ? insets.bottom : 0}>
        <Scroller
          contentContainerStyle={[column, { paddingBottom: space.xxl + (docked ? 0 : insets.bottom) }]}
          keyboardShouldPersistTaps="handled"
          refreshControl={onRefresh && <Refresh onRefresh={onRefresh} refreshing={refreshing} />}
        >
          {header}
          <DockContext value={dock}>{children}</DockContext>
        </Scroller>
        {docked && (
          <View
            style={[
              styles.dock,
              { backgroundColor: c.surface, borderTopColor: c.line, paddingBottom: space.md + insets.bottom },
            ]}
          >
            <View style={column}>{docked}</View>
          </View>
        )}
      </KeyboardSpace>
    </View>
  );
}

function Header({ title, subtitle, action, onBack }: HeaderProps) {
  const { rail } = useWindowClass();
  return (
    <View style={{ paddingTop: rail ? space.lg : space.sm, paddingBottom: space.md, gap: onBack ? space.sm : 2 }}>
      {onBack && (
        <View style={[styles.row, styles.back]}>
          <IconButton icon="chevronLeft" label="Wstecz" ghost onPress={onBack} />
          {action && <View>{action}</View>}
        </View>
      )}
      {title && (
        <View style={styles.row}>
          <Text
            variant="screen"
            tone="hi"
            role="heading"
            aria-level={1}
            numberOfLines={onBack ? 3 : 2}
            style={styles.title}
          >
            {title}
          </Text>
          {!onBack && action && <View>{action}</View>}
        </View>
      )}
      {subtitle !== undefined && (
        <Text variant="caption" tone="muted" minLines={1}>
          {subtitle}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  fixed: { flex: 1 },
  dock: { paddingTop: space.md, borderTopWidth: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  // The chevron, not its invisible button, lines up with the column.
  back: { justifyContent: 'space-between', marginLeft: -10 },
  title: { flex: 1 },
});

/** Puts something at the foot of the page around. */
const DockContext = createContext<((content: ReactNode) => void) | null>(null);

/** Stands at the foot of the page, in view wherever that is scrolled to. A page has room for one. */
export function Docked({ children }: { children: ReactNode }) {
  const dock = use(DockContext);
  const form = use(FormContext);
  // It still belongs to the form that it comes from.
  useLayoutEffect(() => dock?.(<FormContext value={form}>{children}</FormContext>), [dock, form, children]);
  useLayoutEffect(() => () => dock?.(null), [dock]);
  return dock ? null : children;
}
