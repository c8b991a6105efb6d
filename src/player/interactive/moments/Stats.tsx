import { StyleSheet, View } from 'react-native';
import type { SessionSummary } from '#/learning/sessions/types';
import { Rise, Text } from '#/ui';
import { display, radius, space, useTheme } from '#/ui/theme';
import { partsWord } from '../copy/welcome';

type StatProps = { value: string; label: string; extra?: string; index: number };

function Stat({ value, label, extra, index }: StatProps) {
  const { c } = useTheme();
  return (
    <Rise index={index} style={[styles.tile, { backgroundColor: c.surface, borderColor: c.line }]}>
      <Text variant="screen" tone="hi" style={styles.value}>
        {value}
      </Text>
      <Text variant="caption" tone="muted">
        {label}
      </Text>
      {extra && (
        <Text variant="micro" tone="muted3">
          {extra}
        </Text>
      )}
    </Rise>
  );
}

/** The lesson in numbers; `parts` is how many it has. */
export function Stats({ summary, parts }: { summary: SessionSummary; parts: number }) {
  const { correct, total, points, streak } = summary;
  const rate = total > 0 ? Math.round((100 * correct) / total) : 0;
  return (
    <View style={styles.tiles}>
      {parts > 0 && <Stat index={5} value={String(parts)} label={partsWord(parts)} />}
      <Stat index={6} value={`${correct}/${total}`} label="odpowiedzi" />
      <Stat index={7} value={`${rate}%`} label="skuteczność" />
      <Stat
        index={8}
        value={`+${points}`}
        label="Punkty"
        extra={streak.extendedToday ? `Seria ${streak.days}` : undefined}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  value: { fontFamily: display(700), fontVariant: ['proportional-nums'] },
  tile: { flexBasis: '47%', flexGrow: 1, gap: 2, padding: space.md, borderWidth: 1, borderRadius: radius.tile },
});
