import { useEffect, type ReactNode } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { useStore } from '#/api/store';
import { onBackground, onForeground, whenInView } from '#/platform/app-state';
import { watchScreenReader } from '#/platform/reading/screen-reader';
import { Icon, Pressable, Text, TopLayer, TopLayerContext, useWindowInsets, type GlyphName } from '#/ui';
import { notices, spoken, tellNotice, type NoticeInput } from '#/ui/notices';
import { radius, space, useTheme, type ColorKey } from '#/ui/theme';

const SCREEN_READER_SCALE = 3;
/** The page under it can still be read and used. */
const MOST_GROWTH = 1.4;

/** Sees to it that notices are seen, heard and felt, also while a sheet covers the page. */
export function NoticeHost({ children }: { children: ReactNode }) {
  const notice = useStore(notices);

  useEffect(() => watchScreenReader((isOn) => notices.setDurationScale(isOn ? SCREEN_READER_SCALE : 1)), []);
  useEffect(() => {
    const stops = [onBackground(() => notices.setInView(false)), onForeground(() => notices.setInView(true))];
    return () => stops.forEach((stop) => stop());
  }, []);
  useEffect(() => (notice ? whenInView(() => tellNotice(notice)) : undefined), [notice]);

  return (
    <TopLayerContext value={<Toast />}>
      {children}
      <TopLayer />
    </TopLayerContext>
  );
}

const LOOKS: Record<
  NonNullable<NoticeInput['tone']>,
  { icon: GlyphName; bg: ColorKey; fg: ColorKey; border: ColorKey }
> = {
  success: { icon: 'check', bg: 'lime', fg: 'limeInk', border: 'border2' },
  info: { icon: 'bell', bg: 'infoBg', fg: 'infoFg', border: 'border2' },
  error: { icon: 'err', bg: 'dangerBg', fg: 'dangerFg', border: 'dangerBd' },
};

// A browser would read it once more in each window that opens or closes under it.
const READ =
  Platform.OS === 'web' ? ({ role: 'status', live: 'off' } as const) : ({ role: 'alert', live: 'polite' } as const);

function Toast() {
  const { c } = useTheme();
  const { top } = useWindowInsets();
  const notice = useStore(notices);
  if (!notice) return null;
  const look = LOOKS[notice.tone];
  return (
    <View role={READ.role} aria-live={READ.live} style={[styles.layer, { top: top + 8 }]}>
      <Pressable
        role="button"
        aria-label={spoken(notice)}
        accessibilityHint="Stuknij, aby zamknąć"
        onPress={() => notices.dismiss(notice.id)}
        style={[styles.toast, { backgroundColor: c.surface, borderColor: c[look.border] }]}
      >
        <View style={[styles.mark, { backgroundColor: c[look.bg] }]}>
          <Icon name={look.icon} size={16} strokeWidth={2.4} color={c[look.fg]} />
        </View>
        <View style={styles.texts}>
          <Text variant="row" tone="hi" maxFontSizeMultiplier={MOST_GROWTH}>
            {notice.title}
          </Text>
          {!!notice.body && (
            <Text variant="helper" tone="muted" maxFontSizeMultiplier={MOST_GROWTH}>
              {notice.body}
            </Text>
          )}
        </View>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: {
    position: 'absolute',
    left: 16,
    right: 16,
    alignItems: 'center',
    zIndex: 1000,
    elevation: 1000,
    pointerEvents: 'box-none',
  },
  toast: {
    width: '100%',
    maxWidth: 480,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    padding: space.md,
    borderWidth: 1,
    borderRadius: radius.card,
  },
  mark: { width: 30, height: 30, borderRadius: 15, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1 },
});
