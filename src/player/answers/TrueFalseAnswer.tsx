import { StyleSheet, View } from 'react-native';
import { Icon, Text, tileColors } from '#/ui';
import { useTheme } from '#/ui/theme';
import type { AnswerWidgetProps } from '../question/types';
import { tileState } from './rules';
import { Tile } from './Tile';

const CHOICES = [
  { value: true, label: 'Prawda', icon: 'check' },
  { value: false, label: 'Fałsz', icon: 'x' },
] as const;

export function TrueFalseAnswer({ response, onChange, result, frozen }: AnswerWidgetProps) {
  const { c } = useTheme();
  const right = result?.correct?.value;
  return (
    <View role="radiogroup" style={styles.row}>
      {CHOICES.map(({ value, label, icon }) => {
        const isChosen = response.value === value;
        const state = tileState(isChosen, result !== null, typeof right === 'boolean' ? right === value : undefined);
        const { border, fg } = tileColors(c, state);
        const circle = state === 'idle' && { backgroundColor: c.fill };
        return (
          <Tile
            key={label}
            state={state}
            role="radio"
            checked={isChosen}
            label={label}
            disabled={frozen || result !== null}
            onPress={() => onChange({ value })}
            minHeight={104}
            radius={18}
            containerStyle={styles.half}
            style={styles.face}
          >
            <View style={[styles.circle, { borderColor: border }, circle]}>
              <Icon name={icon} size={20} color={state === 'idle' ? c.text2 : fg} />
            </View>
            <Text variant="section" weight={700} tone="inherit" style={{ color: fg }}>
              {label}
            </Text>
          </Tile>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  half: { flex: 1 },
  face: { flexDirection: 'column', justifyContent: 'center', gap: 8 },
  circle: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center', borderWidth: 2, borderRadius: 20 },
});
