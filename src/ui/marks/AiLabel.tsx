import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '../controls/Pressable';
import { Icon } from '../icons/Icon';
import { Text } from '../text/Text';
import { space, useTheme } from '../theme';
import { AI_LABEL_HINT, AI_LABEL_TEXT, type AiContentLabel } from './ai-label';

type AiLabelProps = {
  label?: AiContentLabel | null;
  variant?: 'mark' | 'icon';
  /** A press tells what the mark means. */
  interactive?: boolean;
};

export function AiLabel({ label, variant = 'mark', interactive = true }: AiLabelProps) {
  const { c } = useTheme();
  const [expanded, setExpanded] = useState(false);
  if (!label) return null;

  const mark = (
    <>
      <Icon name="sparkles" size={11} strokeWidth={2} color={c.muted2} />
      {variant === 'mark' && (
        <Text variant="micro" tone="muted2">
          AI
        </Text>
      )}
    </>
  );
  if (!interactive) {
    return (
      <View style={styles.place}>
        <View accessible role="img" aria-label={AI_LABEL_TEXT[label]} style={styles.mark}>
          {mark}
        </View>
      </View>
    );
  }

  const meaning = `${AI_LABEL_TEXT[label]}. ${AI_LABEL_HINT[label]}`;
  return (
    <View style={styles.place}>
      <View style={styles.column}>
        <Pressable
          role="button"
          aria-label={meaning}
          aria-expanded={expanded}
          hitSlop={10}
          onPress={() => setExpanded(!expanded)}
          style={({ pressed }) => [styles.mark, pressed && { opacity: 0.7 }]}
        >
          {mark}
        </Pressable>
        {expanded && (
          <Text variant="caption" tone="muted">
            {meaning}
          </Text>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // Takes the stretching of a column on itself, and lets a row centre the mark.
  place: { flexDirection: 'row', flexShrink: 1 },
  mark: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 3 },
  column: { flexShrink: 1, gap: space.xs },
});
