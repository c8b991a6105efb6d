import { use, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { useReadOut } from '../controls/FormError';
import { Pressable } from '../controls/Pressable';
import { Icon, type GlyphName } from '../icons/Icon';
import { sentences } from '../text/sentences';
import { Text } from '../text/Text';
import { WithEnd } from '../text/WithEnd';
import { radius, space, useTheme, type ColorKey } from '../theme';

type Look = { bg: ColorKey; border: ColorKey; fg: ColorKey; icon: GlyphName };

const LOOKS = {
  info: { bg: 'infoBg', border: 'infoBd', fg: 'infoFg', icon: 'bell' },
  success: { bg: 'okBg', border: 'okBd', fg: 'okFg', icon: 'check' },
  warn: { bg: 'warnBg', border: 'warnBd', fg: 'warnFg', icon: 'err' },
  danger: { bg: 'dangerBg', border: 'dangerBd', fg: 'dangerFg', icon: 'err' },
} satisfies Record<string, Look>;

export type BannerAction = { label: string; onPress: () => void };

type BannerProps = {
  tone?: keyof typeof LOOKS;
  icon?: GlyphName;
  title?: string;
  children?: ReactNode;
  action?: BannerAction | null;
  onDismiss?: () => void;
  dismissLabel?: string;
  /** A strip across the top of the app, in place of a box. */
  edge?: boolean;
  /** How screen readers are told that the banner came; without it they are not. */
  live?: 'alert' | 'polite';
};

export function Banner({
  tone = 'info',
  icon,
  title,
  children,
  action,
  onDismiss,
  dismissLabel = 'Zamknij',
  edge = false,
  live,
}: BannerProps) {
  const { c } = useTheme();
  const look: Look = LOOKS[tone] ?? LOOKS.info;
  const ink = c[look.fg];
  const window = use(SafeAreaInsetsContext);
  const { left, right } = (edge && window) || { left: 0, right: 0 };
  useReadOut(live && sentences(title, typeof children === 'string' && children), true);

  return (
    <View
      role={live === 'alert' ? 'alert' : undefined}
      aria-live={live === 'alert' ? 'assertive' : live}
      style={[
        styles.banner,
        edge ? styles.strip : styles.box,
        {
          backgroundColor: c[look.bg],
          borderColor: c[look.border],
          paddingLeft: left + (edge ? space.lg : space.md),
          paddingRight: right + (onDismiss ? space.xs : space.md),
        },
      ]}
    >
      <Icon name={icon ?? look.icon} size={16} strokeWidth={2} color={ink} />
      <WithEnd style={styles.text} end={action && <Action {...action} />}>
        {title && !children ? (
          <Text variant="caption" weight={700} tone="inherit" style={{ color: ink }}>
            {title}
          </Text>
        ) : (
          <Text variant="caption" weight={500} tone="inherit" style={{ color: ink }}>
            {title && (
              <Text variant="caption" weight={700} tone="inherit">
                {title}
              </Text>
            )}
            {title && ' '}
            {children}
          </Text>
        )}
      </WithEnd>
      {onDismiss && (
        <Pressable
          role="button"
          aria-label={dismissLabel}
          onPress={onDismiss}
          hitSlop={4}
          style={({ pressed }) => [styles.close, pressed && { backgroundColor: c.hover }]}
        >
          <Icon name="x" size={16} strokeWidth={2} color={ink} />
        </Pressable>
      )}
    </View>
  );
}

const Action = ({ label, onPress }: BannerAction) => (
  <Pressable role="button" aria-label={label} onPress={onPress} hitSlop={8} style={styles.action}>
    <Text variant="caption" weight={700} tone="hi">
      {label}
    </Text>
  </Pressable>
);

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    minHeight: 44,
    paddingVertical: space.sm,
  },
  box: { borderWidth: 1, borderRadius: radius.panel },
  strip: { borderBottomWidth: 1 },
  text: { flex: 1 },
  // Higher than a line of text, but no reason for a higher banner.
  // Below the text, its words begin where the text begins.
  action: {
    minHeight: 36,
    marginVertical: -5,
    marginLeft: -space.xs,
    paddingHorizontal: space.xs,
    justifyContent: 'center',
  },
  close: { width: 44, height: 44, borderRadius: radius.panel, alignItems: 'center', justifyContent: 'center' },
});
