import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { AnswerVerdict } from '#/learning/sessions/types';
import { Button, CONTENT_MAX } from '#/ui';
import { space, useTheme, type ColorKey } from '#/ui/theme';

export type BarAction = {
  key: string;
  label: string;
  variant: 'primary' | 'secondary' | 'ghost';
  disabled?: boolean;
  loading?: boolean;
  onPress: () => void;
};

const EDGES: Partial<Record<AnswerVerdict, ColorKey>> = { CORRECT: 'okFg', NEAR: 'warnBd', WRONG: 'dangerBd' };

type ActionBarProps = {
  /** Names what is shown above. */
  view: string;
  actions: BarAction[];
  verdict?: AnswerVerdict;
};

/** What one can do now, always in the same place. Its edge takes the colour of a verdict. */
export function ActionBar({ view, actions, verdict }: ActionBarProps) {
  const { c } = useTheme();
  const insets = useSafeAreaInsets();
  const edge = c[(verdict && EDGES[verdict]) ?? 'line'];
  return (
    <View style={[styles.bar, { borderTopColor: edge, paddingBottom: space.md + insets.bottom }]}>
      <View style={styles.row}>
        {actions.map(({ key, ...button }) => (
          <Button
            key={key}
            size="lg"
            {...button}
            quickTaps={`${view} ${key}`}
            style={button.variant === 'primary' && styles.main}
          />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { borderTopWidth: 1, paddingTop: space.md, paddingHorizontal: space.lg },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, width: '100%', maxWidth: CONTENT_MAX, alignSelf: 'center' },
  main: { flexGrow: 1 },
});
