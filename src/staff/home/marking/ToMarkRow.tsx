import { StyleSheet, View } from 'react-native';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { Button, Checkbox, Pressable, Text, WithEnd } from '#/ui';
import { space, useTheme } from '#/ui/theme';
import { whenAndWhat } from './marking';

type Props = {
  lesson: ScheduledLesson;
  /** Whom the lesson was with. */
  label: string;
  isFirst: boolean;
  isSelected: boolean;
  onToggle: () => void;
  onOpen: () => void;
  /** For a lesson whose outcome is told for each student. */
  onAttendance?: () => void;
};

export function ToMarkRow({ lesson, label, isFirst, isSelected, onToggle, onOpen, onAttendance }: Props) {
  const { c } = useTheme();
  return (
    <View style={[styles.row, !isFirst && { borderTopWidth: 1, borderTopColor: c.line }]}>
      {onAttendance ? (
        <View style={styles.noBox} />
      ) : (
        <Checkbox checked={isSelected} label={`Zaznacz: ${label}`} onPress={onToggle} />
      )}
      <WithEnd
        style={styles.rest}
        end={
          onAttendance && (
            <Button
              label="Obecność"
              accessibilityLabel={`Obecność: ${label}`}
              size="sm"
              onPress={onAttendance}
              style={styles.button}
            />
          )
        }
      >
        <Pressable role="button" onPress={onOpen} style={styles.texts}>
          <Text variant="row" numberOfLines={2}>
            {label}
          </Text>
          <Text variant="caption" tone="muted" numberOfLines={2}>
            {whenAndWhat(lesson)}
          </Text>
        </Pressable>
      </WithEnd>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingLeft: 1, paddingRight: space.md },
  noBox: { width: 44 },
  button: { alignSelf: 'center', marginVertical: space.sm },
  rest: { flex: 1 },
  texts: { minHeight: 56, justifyContent: 'center', paddingVertical: space.sm },
});
