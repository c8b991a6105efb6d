import { StyleSheet, View } from 'react-native';
import type { AnswerVerdict } from '#/learning/sessions/types';
import { useFocusHere } from '#/platform/focus/focus';
import { Flame, Text, WithEnd } from '#/ui';
import { useTheme } from '#/ui/theme';
import { ResultMark } from '../figures/glyphs';
import { panelTone } from '../questions/rules';
import { LOOKS } from './look';
import { PointsBadge } from './PointsBadge';
import { comboLabel, feedbackTitle } from './texts';

type VerdictProps = {
  verdict: AnswerVerdict;
  position: number;
  /** The question had come back after a mistake. */
  isAgain: boolean;
  combo: number;
  points: number;
};

/** The mark, a friendly word, the run of right answers and the points. */
export function Verdict({ verdict, position, isAgain, combo, points }: VerdictProps) {
  const { c } = useTheme();
  const title = useFocusHere();
  const tone = panelTone(verdict);
  const look = LOOKS[tone];
  const run = tone === 'ok' ? comboLabel(combo) : null;
  return (
    <View style={styles.row}>
      <ResultMark kind={tone} bg={c[look.disc]} fg={c[look.mark]} />
      <WithEnd room={110} end={points > 0 && <PointsBadge points={points} />} style={styles.words}>
        <Text id={title} variant="screen" weight={700} tone="inherit" style={{ color: c[look.text] }}>
          {feedbackTitle(verdict, position, isAgain)}
        </Text>
        {run && (
          <View style={styles.run}>
            <Flame size={14} />
            <Text variant="caption" weight={700} tone="inherit" style={{ color: c.flame }}>
              {run}
            </Text>
          </View>
        )}
      </WithEnd>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  words: { flex: 1 },
  run: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
