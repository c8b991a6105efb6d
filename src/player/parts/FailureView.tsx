import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button, Icon, Text, type GlyphName, useReadOut } from '#/ui';
import { sentences } from '#/ui/text/sentences';
import { space, useTheme } from '#/ui/theme';

type FailureViewProps = {
  icon: GlyphName;
  title: string;
  text: string;
  onBack: () => void;
  /** Left out where another try would fail as well. */
  onRetry?: () => void;
};

/** In place of a session that can't begin or go on. */
export function FailureView({ icon, title, text, onBack, onRetry }: FailureViewProps) {
  const { c } = useTheme();
  useReadOut(sentences(title, text), true);
  return (
    <Centered>
      <View role="alert" style={styles.column}>
        <View style={[styles.disc, { backgroundColor: c.fill }]}>
          <Icon name={icon} size={26} color={c.muted} />
        </View>
        <Text variant="screen" tone="hi" align="center" role="heading">
          {title}
        </Text>
        <Text tone="muted" align="center">
          {text}
        </Text>
        <View style={styles.buttons}>
          {onRetry && <Button label="Spróbuj ponownie" onPress={onRetry} />}
          <Button label="Wróć" variant="primary" onPress={onBack} />
        </View>
      </View>
    </Centered>
  );
}

export const Centered = ({ children }: { children: ReactNode }) => <View style={styles.box}>{children}</View>;

const styles = StyleSheet.create({
  column: { maxWidth: 420, alignItems: 'center', gap: 14 },
  disc: { width: 64, height: 64, alignItems: 'center', justifyContent: 'center', borderRadius: 32 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10, marginTop: 4 },
  box: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: space.xxl },
});
