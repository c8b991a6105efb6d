import { StyleSheet, View } from 'react-native';
import { Icon, Rise, Text } from '#/ui';
import { radius, space, useTheme } from '#/ui/theme';

const MOST_TOPICS = 5;

type TopicsProps = {
  topics: string[];
  /** How many parts the student has behind them. */ passed: number;
};

export function Topics({ topics, passed }: TopicsProps) {
  const { c } = useTheme();
  const shown = topics.filter((topic) => topic.trim()).slice(0, MOST_TOPICS);
  if (shown.length === 0) return null;
  return (
    <Rise index={4} style={[styles.panel, { backgroundColor: c.infoBg, borderColor: c.infoBd }]}>
      <Text variant="label" upper tone="accent" role="heading">
        Czego się nauczysz
      </Text>
      {shown.map((topic, place) => (
        <Rise key={place} index={5 + place} style={styles.topic}>
          <View style={[styles.marker, { backgroundColor: c.bg, borderColor: c.infoBd }]}>
            {place < passed ? (
              <Icon name="check" size={13} color={c.okFg} />
            ) : (
              <Text variant="caption" weight={700} tone="info" maxFontSizeMultiplier={1.2}>
                {place + 1}
              </Text>
            )}
          </View>
          <Text style={styles.fill}>{topic}</Text>
        </Rise>
      ))}
    </Rise>
  );
}

const styles = StyleSheet.create({
  panel: { gap: space.md, padding: space.lg, borderWidth: 1, borderRadius: radius.card },
  topic: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  marker: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 12,
  },
  fill: { flex: 1 },
});
