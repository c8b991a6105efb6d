import { StyleSheet, View } from 'react-native';
import { RichText } from '#/content/inline/RichText';
import { Button, Rise, Text } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';

type HintProps = {
  text: string | undefined;
  /** It may still be asked for. */
  offered: boolean;
  busy: boolean;
  onAsk: () => void;
};

export function Hint({ text, offered, busy, onAsk }: HintProps) {
  const { c } = useTheme();
  if (!text && !offered) return null;
  return (
    <Rise style={styles.column}>
      {text && (
        <View aria-live="polite" style={[styles.panel, { backgroundColor: c.infoBg, borderColor: c.infoBd }]}>
          <Text variant="caption" weight={700} tone="info" role="heading">
            Podpowiedź
          </Text>
          <RichText text={text} />
        </View>
      )}
      {offered && <Button label="Podpowiedź (−5 pkt)" icon="bolt" disabled={busy} onPress={onAsk} />}
    </Rise>
  );
}

const styles = StyleSheet.create({
  column: { gap: space.md },
  panel: { gap: 4, padding: space.md, borderWidth: 1, borderRadius: radius.panel },
});
