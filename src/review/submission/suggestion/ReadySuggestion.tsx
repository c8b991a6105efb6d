import { StyleSheet, View } from 'react-native';
import { Button, Text } from '#/ui';
import { sentences } from '#/ui/text/sentences';
import { space } from '#/ui/theme';
import type { AiSuggestion } from './types';

type Props = { suggestion: AiSuggestion; onInsert?: (suggestion: AiSuggestion) => void; onDismiss: () => void };

export function ReadySuggestion({ suggestion, onInsert, onDismiss }: Props) {
  const { points, maxPoints, checks, comment, pointer } = suggestion;
  return (
    <View style={{ gap: space.sm }}>
      {points != null && <Text variant="title" tone="hi">{`${points} / ${maxPoints} pkt`}</Text>}
      {checks.map(({ met, criterion, note }, index) => (
        <Text
          key={index}
          variant="caption"
          tone={met ? 'text2' : 'warn'}
          aria-label={`${met ? 'Spełnione' : 'Niespełnione'}: ${sentences(criterion, note)}`}
        >
          {`${met ? '✓' : '✗'} ${[criterion, note].filter(Boolean).join(' — ')}`}
        </Text>
      ))}
      {comment && <Text tone="text2">{comment}</Text>}
      {pointer && (
        <Text variant="caption" tone="muted">
          {pointer.text + (pointer.page ? ` (str. ${pointer.page})` : '')}
        </Text>
      )}
      {onInsert && (
        <View style={styles.row}>
          <Button variant="primary" icon="sparkles" label="Przejmij do oceny" onPress={() => onInsert(suggestion)} />
          <Button label="Odrzuć" onPress={onDismiss} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
});
