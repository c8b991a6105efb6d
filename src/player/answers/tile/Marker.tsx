import { StyleSheet, View } from 'react-native';
import { Icon, tileColors } from '#/ui';
import { useTheme } from '#/ui/theme';
import type { AnswerTileState } from './state';

type MarkerProps = { kind: 'radio' | 'check'; on: boolean; state: AnswerTileState };

/** The circle or box before an option. A right option has its tick also if nobody chose it. */
export function Marker({ kind, on, state }: MarkerProps) {
  const { c } = useTheme();
  const isMarked = state === 'correct' || state === 'wrong';
  const isFilled = on || isMarked;
  const { border: ground, fg: ink } = tileColors(c, isMarked || state === 'near' ? state : 'selected');
  const edge = isFilled ? ground : state === 'dim' ? c.line : c.border2;
  const icon = state === 'wrong' ? 'x' : kind === 'check' || state === 'correct' ? 'check' : null;
  return (
    <View
      style={[
        styles.shape,
        kind === 'check' && styles.box,
        { borderColor: edge, backgroundColor: isFilled ? ground : 'transparent' },
      ]}
    >
      {isFilled && (icon ? <Icon name={icon} size={14} color={ink} /> : <Dot color={tileColors(c, state).fg} />)}
    </View>
  );
}

const Dot = ({ color }: { color: string }) => <View style={[styles.dot, { backgroundColor: color }]} />;

const styles = StyleSheet.create({
  shape: { width: 26, height: 26, alignItems: 'center', justifyContent: 'center', borderWidth: 2, borderRadius: 13 },
  box: { borderRadius: 7 },
  dot: { width: 10, height: 10, borderRadius: 5 },
});
